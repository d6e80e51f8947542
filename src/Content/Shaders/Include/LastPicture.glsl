// Where the places of a picture of the moving map were in the last one.
#include SampleMarks

uniform vec4 _LastX;  // columns of the matrix from positions in this picture to those in the last one
uniform vec4 _LastY;
uniform vec4 _LastZ;
uniform vec4 _LastW;
uniform vec4 _Height; // from positions in this picture to their height above the ground
uniform vec4 _Up;     // one metre upwards in the last picture

// `place` is a position in this picture, from 0 to 1, its depth, and 1. The result must be divided by its w.
vec4 inLast(vec4 place, float mark) {
    return vec4(dot(place, _LastX), dot(place, _LastY), dot(place, _LastZ), dot(place, _LastW)) + loweringOf(mark) * dot(place, _Height) * _Up;
}

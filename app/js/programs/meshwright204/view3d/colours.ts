import { rgb } from '../raster/colour.ts';

export const C = {
  BACK: rgb(115, 115, 115),
  GRID: rgb(100, 100, 100),
  GRID_FAR: rgb(109, 109, 109),
  AXIS_X: rgb(128, 84, 84),
  AXIS_Y: rgb(84, 118, 84),
  AXIS_Z: rgb(84, 84, 132),
  WIRE: rgb(0, 0, 0),
  /** A selected object, and the active one among them. */
  SELECT: rgb(221, 119, 200),
  ACTIVE: rgb(255, 187, 240),
  CENTRE: rgb(255, 255, 112),
  CENTRE_SELECT: rgb(255, 180, 60),
  /** Vertices and edges in edit mode. */
  VERT: rgb(255, 112, 255),
  VERTSEL: rgb(255, 255, 112),
  EDGESEL: rgb(255, 210, 90),
  FACESEL: rgb(170, 150, 200),
  TEXT: rgb(0, 0, 0),
  WHITE: rgb(255, 255, 255),
} as const;

/*
 * Each frame pushes four pipes a little further through a grid of cells and adds the new pieces to
 * one lasting picture. Drawing runs through grow, which hands over to arrive at the centre of a
 * cell; there the pipe goes on, turns, or is replaced through begin. They share the scene, whose
 * set of occupied cells steers the pipes round each other, and the count of cells laid. Once that
 * count passes scene.enough, growth stops, the picture is wiped square by square, and a new scene
 * starts.
 */
import { pick, shuffled } from '#lib/random.ts';
import type { Saver, Stage } from '../stage.ts';
import { DepthPicture, type Material, rampOf } from './pipes-raster.ts';
import {
  type Camera,
  type Cell,
  freeCell,
  type Grid,
  keyOf,
  neighbour,
  nextDirection,
  type Projected,
  project,
} from './pipes-space.ts';

const materials: readonly Material[] = [
  { light: '#ffb0a0', base: '#d82818', shadow: '#580808' },
  { light: '#ffe890', base: '#e0a010', shadow: '#604000' },
  { light: '#b0ffb0', base: '#20a838', shadow: '#084010' },
  { light: '#a8d0ff', base: '#2868d8', shadow: '#081858' },
  { light: '#f0b8ff', base: '#a038c8', shadow: '#380848' },
  { light: '#b0fff8', base: '#18a8a8', shadow: '#043c40' },
  { light: '#ffffff', base: '#a8acb4', shadow: '#34363c' },
  { light: '#ffd0a0', base: '#c86820', shadow: '#481c04' },
];

const jointSize = 1.14;
const endSize = 1.05;
/**
 * At 60 frames a second a pipe gains about 0.23 of a cell a frame, so it arrives with the fifth.
 */
const cellsASecond = 14;
const growing = 4;
const wipeSeconds = 1.6;

interface Pipe {
  cell: Cell;
  from: Projected;
  direction: Cell | undefined;
  ramp: Uint32Array;
  /** How far it is on its way to the next cell. */
  progress: number;
}

/** Pipes that grow through a box until it is full; then the picture falls apart, and the next one is seen from elsewhere. */
export const pipes: Saver = (stage) => {
  const { context, width, height, random } = stage;
  const picture = new DepthPicture(width, height);
  let scene = buildScene(stage);
  let laid = 0;
  let wiping: { order: number[]; elapsed: number } | undefined;
  // A screen 1920 wide gives squares of 30, so 64 across. The count below rounds up, so that the
  // strips at the right and lower edges are wiped too.
  const square = Math.max(4, Math.round(width / 64));
  const squares = Math.ceil(width / square) * Math.ceil(height / square);

  const begin = (): Pipe => {
    const cell = freeCell(scene.grid, random);
    scene.grid.occupied.add(keyOf(cell));
    const direction = nextDirection(cell, undefined, scene.grid, random);
    // The cell ahead is taken before the pipe gets there, else another pipe could choose it
    // meanwhile.
    if (direction) scene.grid.occupied.add(keyOf(neighbour(cell, direction)));
    const pipe: Pipe = {
      cell,
      from: project(cell, scene.grid, scene.camera),
      direction,
      ramp: rampOf(pick(random, materials)),
      progress: 0,
    };
    picture.ball(pipe.from, endSize, pipe.ramp);
    return pipe;
  };
  let growingPipes = Array.from({ length: growing }, begin);

  /** The pipe has arrived in a cell: it goes on, turns with a joint, or ends with a cap. */
  const arrive = (pipe: Pipe, to: Projected): Pipe => {
    const { grid } = scene;
    const cell = neighbour(pipe.cell, pipe.direction!);
    const direction = nextDirection(cell, pipe.direction, grid, random);
    laid++;
    // Comparing references is enough: nextDirection returns either the old direction itself or an
    // entry of the one shared table, so a different object means a corner or an end.
    if (direction !== pipe.direction) picture.ball(to, direction ? jointSize : endSize, pipe.ramp);
    if (!direction || random() < 0.012) {
      picture.ball(to, endSize, pipe.ramp);
      return begin();
    }
    grid.occupied.add(keyOf(neighbour(cell, direction)));
    return { ...pipe, cell, direction, from: to, progress: 0 };
  };

  const grow = (pipe: Pipe, seconds: number): Pipe => {
    if (!pipe.direction) return begin();
    const [x, y, z] = pipe.cell;
    const [dx, dy, dz] = pipe.direction;
    const before = pipe.progress;
    const progress = Math.min(1, before + seconds * cellsASecond);
    const at = (share: number) => project([x + dx * share, y + dy * share, z + dz * share], scene.grid, scene.camera);
    const to = at(progress);
    // Reaching back by 0.05 of a cell makes the pieces overlap.
    picture.tube(at(Math.max(0, before - 0.05)), to, pipe.ramp);
    return progress < 1 ? { ...pipe, progress } : arrive(pipe, to);
  };

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    if (wiping) {
      wiping.elapsed += passed;
      // How many squares may still stand: after 0.4 of the 1.6 seconds that is three quarters of
      // them.
      const left = Math.max(0, 1 - wiping.elapsed / wipeSeconds) * squares;
      while (wiping.order.length > left) picture.wipe(wiping.order.pop() ?? 0, square);
      if (wiping.elapsed > wipeSeconds + 0.3) {
        wiping = undefined;
        laid = 0;
        picture.clear();
        // The scene has to be replaced before begin runs, which reads its grid and camera and
        // draws at once into the cleared picture.
        scene = buildScene(stage);
        growingPipes = Array.from({ length: growing }, begin);
      }
    } else {
      growingPipes = growingPipes.map((pipe) => grow(pipe, passed));
      if (laid > scene.enough) {
        wiping = {
          order: shuffled(
            random,
            Array.from({ length: squares }, (_, index) => index),
          ),
          elapsed: 0,
        };
      }
    }
    picture.show(context);
  };
};

/**
 * The grid has 24 × 17 × 16 = 6528 cells, so 1700 laid fill about a quarter. Four pipes at 14
 * cells a second need at least 30 seconds for that.
 */
function buildScene({ width, height, random }: Stage): { grid: Grid; camera: Camera; enough: number } {
  const grid = { gridX: 24, gridY: 17, gridZ: 16, cellSize: 44, occupied: new Set<string>() };
  const camera = {
    yaw: (random() - 0.5) * 1.3,
    pitch: (random() - 0.5) * 0.7,
    camDist: 980,
    focalLength: height * 1.02,
    cx: width / 2,
    cy: height / 2,
    pipeRadius: 12,
  };
  return { grid, camera, enough: 1700 };
}

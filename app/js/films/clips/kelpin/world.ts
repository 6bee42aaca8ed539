import { ease } from '#kits/films/frame.ts';
import { curve, drift, span } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { CastWorld } from '../kit/cast/stage.ts';
import type { CastActor } from '../kit/cast/types.ts';
import { firstRow, GUARD, guard, nerra, placeAt, placed, UNCLE } from './people.ts';
import { BACK, bar, beatAt, DARK, type Light, type Screen, type Take, type Tone } from './shots.ts';

type Point = readonly number[];

/** What the house shows. */
export interface Stage {
  light: Light;
  tone: Tone;
  screen: Screen;
  /** How bright the day is, and how dark the evening. */
  up: number;
  dark: number;
  /** How far the title has grown. */
  title: number;
  disco: boolean;
}
export interface World extends CastWorld {
  stage: Stage;
  /** Whoever stands below the stage, and whether all others are seen, too. */
  hall: readonly CastActor[];
  crowd: boolean;
}

interface View {
  eye: Point;
  at: Point;
  fov: number;
  /** The guard and the first row, unless the camera stands among them. */
  hall?: 'all' | 'guard' | 'row' | 'none';
  crowd?: boolean;
  light?: Light;
}

/** Along places in equal times, without a corner. */
const along = (points: readonly Point[], k: number): number[] =>
  curve(points.map((point, at) => [at / (points.length - 1), ...point]))(k);

const uncleHead: V = [UNCLE[0], 0.56, UNCLE[1]];
const guardHead: V = [GUARD[0], 0.56, GUARD[1]];

function viewOf(cam: string, t: number, u: number, seen: V): View {
  const { x, z } = placeAt(t);
  // A camera does not nod with the music.
  const calm: V = [x, Math.min(1.53, seen[1] + 0.12), z];
  const head = V3.lerp(calm, seen, cam.startsWith('edge') || cam === 'browBack' ? 1 : 0.35);
  const near = (dx: number, dy: number, dz: number): V => V3.add(head, [dx, dy, dz]);
  const rel = (dx: number, dy: number, dz: number): V => [x + dx, dy, z + dz];
  const by = (point: V, dx: number, dy: number, dz: number): V => V3.add(point, [dx, dy, dz]);
  const orbit = (angle: number, far: number, y: number) => rel(Math.sin(angle) * far, y, Math.cos(angle) * far);
  switch (cam) {
    case 'waiting':
      return {
        eye: drift([0.6, 1.75, 13.5], [0.2, 1.6, 10.5], u),
        at: [0, 1.6, 0],
        fov: 44,
        crowd: true,
        light: 'arena',
      };
    case 'point': {
      const k = span(t, 4.6, 7.6);
      return {
        eye: along([near(0.06, -0.06, 1), rel(0, 1.3, 1.9), rel(0, 1.55, 4.6), rel(0, 1.8, 8.2)], k),
        at: along([near(0, -0.08, 0), rel(0, 1.2, 0), rel(0, 1.35, 0), rel(0, 2.3, -3)], k),
        fov: 38 + 6 * ease(k),
      };
    }
    case 'title':
      return { eye: drift([0.9, 1.9, 8.6], [-0.5, 2.1, 7.6], u), at: [0, 3, -3], fov: 52, hall: 'guard' };
    case 'full':
      return { eye: drift(rel(0.9, 1, 3.4), rel(0.3, 1.05, 3.1), u), at: rel(0, 0.98, 0), fov: 36, hall: 'none' };
    case 'close':
      return {
        eye: drift(near(0.42, 0, 1), near(0.26, -0.02, 0.92), u),
        at: near(0.03, -0.05, 0),
        fov: 32,
        hall: 'none',
      };
    case 'close2':
      return { eye: near(-0.36, -0.04, 0.95), at: near(-0.02, -0.05, 0), fov: 33, hall: 'none' };
    case 'guard':
      return { eye: drift([-0.2, 0.45, 4.7], [-0.3, 0.5, 4.55], u), at: [-0.33, 0.92, 0.6], fov: 44, hall: 'guard' };
    case 'guardNod':
      return {
        eye: drift(by(guardHead, 0.5, 0.02, 1.75), by(guardHead, 0.4, 0, 1.5), u),
        at: by(guardHead, 0.14, 0.06, 0),
        fov: 38,
        hall: 'guard',
      };
    case 'guardYawn':
      return {
        eye: drift(by(guardHead, -0.45, 0, 1.95), by(guardHead, -0.4, 0, 1.85), u),
        at: by(guardHead, 0.1, -0.04, 0),
        fov: 42,
        hall: 'guard',
      };
    case 'turn':
      return { eye: by(guardHead, 0.55, 0.05, 2.9), at: by(guardHead, 0.2, -0.2, 0), fov: 42, hall: 'guard' };
    case 'side':
      return { eye: drift(rel(-2.7, 0.35, 2), rel(-2.2, 0.4, 2.5), u), at: rel(0.1, 1.05, 0), fov: 42, hall: 'none' };
    case 'low':
      return { eye: drift(rel(1.9, 0.22, 2), rel(1.3, 0.25, 2.3), u), at: rel(0, 1.15, 0), fov: 46, hall: 'none' };
    case 'feet':
      return { eye: drift(rel(0.9, 0.22, 1.7), rel(0.5, 0.2, 1.7), u), at: rel(0, 0.34, 0), fov: 38, hall: 'none' };
    case 'sausage':
    case 'sausageEnd':
      return {
        eye: drift([0.35, 0.85, 1.7], [0.45, 0.8, 1.9], u),
        at: by(uncleHead, -0.2, -0.12, 0),
        fov: 38,
        hall: 'row',
        crowd: true,
        light: 'arena',
      };
    case 'bite':
      return {
        eye: drift([0.7, 0.62, 2.5], [0.75, 0.6, 2.75], u),
        at: by(uncleHead, -0.04, -0.08, 0),
        fov: 36,
        hall: 'row',
        crowd: true,
        light: 'arena',
      };
    case 'clap':
      return {
        eye: drift([-2.5, 1.15, 1.7], [-1.9, 1.1, 1.7], u),
        at: [0.2, 0.15, 4.8],
        fov: 46,
        hall: 'row',
        crowd: true,
        light: 'arena',
      };
    case 'rows':
      return {
        eye: drift([-4.6, 0.75, 2.6], [-4, 0.7, 2.7], u),
        at: [0, 0.15, 4.6],
        fov: 46,
        crowd: true,
        light: 'arena',
      };
    case 'clapHall':
      return {
        eye: drift(rel(1.3, 2, -3), rel(0.8, 2.1, -3.2), u),
        at: [-0.2, 0.75, 5],
        fov: 50,
        crowd: true,
        light: 'arena',
      };
    case 'phoneHall':
      return {
        eye: drift([-2.9, 0.62, 2.7], [-2.7, 0.6, 2.8], u),
        at: [0, 0.25, 3.75],
        fov: 48,
        crowd: true,
        light: 'arena',
      };
    case 'wide':
      return { eye: drift([3.6, 1.9, 8.2], [2.4, 1.8, 8], u), at: [0, 1.75, -1], fov: 46, hall: 'guard' };
    case 'wide2':
      return { eye: drift([0, 1.7, 7.4], [0, 1.6, 6.4], u), at: [0, 1.9, -1], fov: 48, hall: 'guard' };
    case 'learn':
      return { eye: drift(rel(0, 1.12, 3.75), rel(0, 1.12, 3.5), u), at: rel(0, 1.08, 0), fov: 36, hall: 'none' };
    case 'phone':
      return {
        eye: drift(rel(0.75, 1.25, 2.9), rel(0.5, 1.25, 2.7), u),
        at: rel(0.02, 1.08, 0),
        fov: 38,
        hall: 'none',
      };
    case 'call':
      return {
        eye: drift(near(-0.42, -0.1, 1.9), near(-0.25, -0.12, 1.6), u),
        at: near(-0.06, -0.2, 0),
        fov: 38,
        hall: 'none',
      };
    case 'umbrella':
      return { eye: orbit(-0.6 + 1.2 * ease(u), 3.6, 1.35), at: rel(0, 1.2, 0), fov: 42, hall: 'none' };
    case 'orbit':
      return { eye: orbit(0.85 - 1.5 * u, 4.4, 0.95 + 0.5 * u), at: rel(0, 1.15, 0), fov: 42, hall: 'none' };
    case 'umbrellaTop':
      return { eye: drift(rel(1.8, 2.5, 3.5), rel(0.8, 2.3, 3.7), u), at: rel(0, 1.15, 0), fov: 40, hall: 'none' };
    case 'star':
      return { eye: drift(rel(0.1, 0.5, 3), rel(-0.1, 0.5, 2.7), u), at: rel(0, 1.12, 0), fov: 44, hall: 'none' };
    case 'smile':
      return { eye: near(0.12, -0.03, 0.95), at: near(0, -0.07, 0), fov: 33, hall: 'none' };
    case 'craneOut1': {
      const k = span(t, 55.35, 59.98);
      return {
        eye: along([rel(1.1, 0.8, 0.9), rel(0.25, 1.25, 1.3), rel(0.1, 1.3, 1.5), rel(0, 1.8, 6), [0, 2.3, 11]], k),
        at: along([rel(0, 1.3, 0), near(0, -0.1, 0), near(0, -0.12, 0), rel(0, 1.8, -2), [0, 2.2, -3]], k),
        fov: 42,
        hall: k < 0.55 ? 'none' : 'all',
        crowd: k > 0.7,
      };
    }
    case 'craneOut2': {
      const eye = along([rel(0.3, 1.2, 2.4), rel(1.6, 1.9, 5.5), [1.2, 3.6, 12]], ease(u));
      return {
        eye,
        at: along([rel(0, 1.2, 0), rel(0, 1.6, -1), [0, 2, -2]], ease(u)),
        fov: 44,
        hall: u < 0.4 ? 'none' : 'all',
        crowd: u > 0.5,
      };
    }
    case 'balcony':
      return { eye: drift([4, 6.8, 22], [2.5, 6.2, 20], u), at: [0, 1.7, 0], fov: 24, crowd: true };
    case 'search':
      return {
        eye: drift(near(0.3, -0.12, 1.9), near(0.15, -0.1, 1.6), u),
        at: near(0, -0.18, 0),
        fov: 38,
        hall: 'none',
      };
    case 'screen':
      return { eye: drift([1.2, 1.3, 7], [0.7, 1.35, 6.2], u), at: [0, 2.85, -3], fov: 52, hall: 'guard' };
    case 'ball':
      return { eye: drift([0.8, 3.2, 3.2], [0.5, 3, 3.4], u), at: [0, 4.35, -0.6], fov: 42, hall: 'none' };
    case 'disco':
      return { eye: orbit(-0.45 + 0.7 * u, 3.9, 0.8), at: rel(0, 1.25, 0), fov: 44, hall: 'none' };
    case 'discoLow':
      return { eye: rel(-0.9, 0.25, 2.2), at: rel(0, 1.4, -0.4), fov: 50, hall: 'none' };
    case 'discoSide':
      return { eye: drift(rel(2.2, 1.2, 2.6), rel(1.6, 1.25, 2.7), u), at: rel(0, 1.1, 0), fov: 40, hall: 'none' };
    case 'discoFar':
      return { eye: drift([-2, 2.4, 9], [-1, 2.6, 9.4], u), at: [0, 2.3, -1], fov: 46, crowd: true, hall: 'all' };
    case 'edge':
      return { eye: drift([-1.05, 0.85, 5], [-1.1, 0.8, 4.6], u), at: [-0.5, 0.66, 2], fov: 34, hall: 'guard' };
    case 'brow':
      return {
        eye: drift(by(guardHead, -0.16, -0.15, 1.1), by(guardHead, -0.1, -0.13, 0.82), u),
        at: by(guardHead, 0.07, -0.03, 0),
        fov: 42,
        hall: 'guard',
      };
    case 'edgeClose':
      return {
        eye: drift(near(-0.62, -0.04, 1.2), near(-0.55, -0.02, 1.05), u),
        at: near(-0.03, -0.07, 0),
        fov: 36,
        hall: 'none',
      };
    case 'browBack':
      return { eye: drift([-1, 0.8, 4.3], [-1, 0.8, 4.1], u), at: [-0.52, 0.66, 2.2], fov: 31, hall: 'guard' };
    case 'black':
      return { eye: drift(rel(1, 1.75, -2.6), rel(0.8, 1.7, -2.4), u), at: [-0.2, 1, 4], fov: 46, crowd: true };
    case 'torch':
      return {
        eye: drift([-0.42, 0.95, 1.05], [-0.5, 0.9, 1.2], u),
        at: by(guardHead, 0.08, 0.02, 0),
        fov: 42,
        crowd: true,
      };
    case 'firstSticks':
      return { eye: drift([1.4, 1.1, 1.5], [0.9, 1.15, 1.4], u), at: [0.1, 0.35, 4.8], fov: 46, crowd: true };
    case 'sea':
      return { eye: drift([0.6, 2.3, -0.6], [0, 2.9, -1], u), at: [0, 0.35, 7.5], fov: 52, crowd: true };
    case 'listening':
      return {
        eye: drift(near(0.5, -0.04, 1.3), near(0.34, -0.04, 1.05), u),
        at: near(0, -0.07, 0),
        fov: 34,
        hall: 'none',
      };
    case 'umbrellas':
      return { eye: drift([-3, 4.6, 0.6], [-2, 4.4, 0.6], u), at: [0.4, 0, 7.5], fov: 50, crowd: true };
    case 'answers':
      return { eye: drift(rel(1.5, 2, -2.6), rel(1.1, 2, -2.8), u), at: [-0.1, 0.9, 4.5], fov: 52, crowd: true };
    case 'guardDances':
      return {
        eye: drift(by(guardHead, 0.6, 0.06, 2.3), by(guardHead, 0.45, 0.04, 2.1), u),
        at: by(guardHead, 0.2, 0.06, 0),
        fov: 42,
        hall: 'guard',
      };
    case 'seaWide':
      return { eye: drift([0.5, 2.2, -1.9], [0, 2.7, -2.6], u), at: [0, 0.75, 6], fov: 54, crowd: true };
    case 'blaze':
      return { eye: drift([0, 1.5, 6.4], [0.2, 1.6, 6.9], u), at: [0, 1.75, -1], fov: 50, hall: 'none' };
    case 'duo':
      return { eye: drift([0.7, 1.1, 4.6], [-0.4, 1.1, 4.4], u), at: [0, 1.05, 0.4], fov: 38, hall: 'none' };
    case 'craneIn': {
      const eye = along(
        [
          [-1.4, 3.9, 12.5],
          [-0.6, 2.6, 8.4],
          [0, 1.4, 5],
        ],
        ease(u),
      );
      return {
        eye,
        at: drift([0, 1.8, -1], [0, 1.15, 0.4], ease(u)),
        fov: 44,
        hall: u < 0.6 ? 'all' : 'none',
        crowd: u < 0.6,
      };
    }
    default:
      return { eye: drift([0, 1.5, 7.6], [0, 1.45, 6.6], ease(u)), at: [0, 2.45, -1], fov: 46, hall: 'none' };
  }
}

export function worldFor(t: number, shot: Take): World {
  const { cam, start, end, tone, screen } = shot;
  const u = span(t, start, end);
  const singer = placed(nerra(t));
  const { hall = 'all', crowd = false, light = shot.light, ...view } = viewOf(cam, t, u, singer.head!);
  const isOff = t >= DARK && t < BACK;
  const below = [
    ...(t < BACK && (hall === 'all' || hall === 'guard') ? [guard(t)] : []),
    ...(hall === 'all' || hall === 'row' ? firstRow(t) : []),
  ];
  const isFirst = t < bar(2);
  return {
    ...view,
    cast: t >= BACK ? [singer, guard(t)] : [singer],
    stage: {
      light: isOff ? 'night' : light,
      tone,
      screen,
      up: isFirst ? 0 : t < bar(3) ? ease((t - bar(2)) / 0.5) : 1,
      dark: isOff || isFirst ? 1 : 0,
      title: cam === 'title' ? ease((t - start) / 0.7) : cam === 'final' ? ease((t - start) / 0.5) : 0,
      disco: beatAt(t) >= 74 * 4 && beatAt(t) < 82 * 4,
    },
    hall: below,
    crowd,
  };
}

import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { clamp, ease, mix } from '#lib/numbers.ts';
import { type WeaponId, weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import type { View } from './renderer.ts';

type Place = readonly [x: number, y: number, z: number];

interface Hold {
  /** From the hip. */
  hip: Place;
  /** Height and depth of the rear sight's edge and of the front sight's tip, and how far from the eye he holds it. */
  sights?: readonly [rearY: number, rearZ: number, frontY: number, frontZ: number, away: number];
  /** Where both hands lie on it. */
  right?: Place;
  left?: Place;
  /** Height of the muzzle's fire and how far ahead it burns. */
  muzzle?: number;
}

const long = { hip: [0.15, -0.19, -0.46], right: [0, -0.045, 0.09], left: [0, -0.01, -0.22], muzzle: -0.6 } as const;

const holds: Readonly<Partial<Record<WeaponId, Hold>>> = {
  colt: {
    hip: [0.11, -0.12, -0.42],
    sights: [0.068, 0.02, 0.068, -0.14, 0.42],
    right: [0, -0.035, 0.03],
    left: [-0.02, -0.05, 0.035],
    muzzle: -0.18,
  },
  p38: {
    hip: [0.11, -0.12, -0.42],
    sights: [0.06, 0.04, 0.067, -0.185, 0.42],
    right: [0, -0.035, 0.03],
    left: [-0.02, -0.05, 0.035],
    muzzle: -0.22,
  },
  thompson: { ...long, sights: [0.095, 0.08, 0.09, -0.34, 0.28], muzzle: -0.42 },
  mp40: { ...long, sights: [0.086, 0.06, 0.086, -0.33, 0.28], left: [0, -0.04, -0.1], muzzle: -0.4 },
  stg44: { ...long, sights: [0.092, 0.02, 0.092, -0.4, 0.28], muzzle: -0.5 },
  garand: { ...long, sights: [0.087, 0.08, 0.086, -0.64, 0.3], right: [0, -0.03, 0.14], muzzle: -0.72 },
  kar98: { ...long, sights: [0.076, -0.2, 0.08, -0.72, 0.24], right: [0, -0.03, 0.14], muzzle: -0.8 },
  bar: { ...long, sights: [0.091, 0.08, 0.092, -0.62, 0.3], muzzle: -0.68 },
  bazooka: {
    hip: [0.2, -0.12, -0.25],
    sights: [0.085, 0.1, 0.092, -0.3, 0.3],
    right: [0, -0.08, 0.08],
    left: [0, -0.08, -0.16],
    muzzle: -0.85,
  },
  grenade: { hip: [0.15, -0.15, -0.4], right: [0.005, -0.02, 0.03] },
  papers: { hip: [0.02, -0.13, -0.36], right: [0.1, -0.02, 0.05], left: [-0.1, -0.02, 0.05] },
};

const skin = 0xd8a888;

/** A fist with its sleeve: it comes from below, out of the picture. */
function arm(side: 1 | -1, sleeve: number): Meshes {
  const m = new Meshes();
  m.sphere(0, 0, 0, 0.032, 0.034, 0.042, 8, 6, skin);
  for (let finger = 0; finger < 4; finger++)
    m.cbox(-side * 0.018, 0.014 - finger * 0.013, -0.018, 0.015, 0.006, 0.014, skin);
  m.with(M4.chain(M4.rotZ(side * 0.35), M4.rotX(1.0)), (a) => {
    a.cyl(0, -0.1, 0, 0.034, 0.027, 0.09, 8, skin);
    a.cyl(0, -0.55, 0, 0.062, 0.042, 0.47, 8, sleeve);
    a.cyl(0, -0.1, 0, 0.045, 0.045, 0.025, 8, 0x3a3a2c);
  });
  return m;
}

const arms = new WeakMap<View, Map<string, Mesh>>();

function armMesh(view: View, side: 1 | -1, sleeve: number): Mesh {
  let made = arms.get(view);
  if (!made) arms.set(view, (made = new Map()));
  const key = `${side} ${sleeve}`;
  let mesh = made.get(key);
  if (!mesh) made.set(key, (mesh = view.r.mesh(arm(side, sleeve).builder)));
  return mesh;
}

/** The front sight's tip stands in the middle of the picture, and the rear one's edge a little below it. */
function sightLine(weapon: WeaponId): { at: Place; tilt: number } {
  const { hip, sights } = holds[weapon]!;
  if (!sights) return { at: hip, tilt: 0 };
  const [rearY, rearZ, frontY, frontZ, away] = sights;
  const y = -0.045 * (away - rearZ) - rearY;
  return { at: [weapon === 'bazooka' ? -0.05 : 0, y, -away], tilt: -(y + frontY) / (away - frontZ) };
}

export function drawHands(view: View, game: Game, eyes: Matrix, time: number): void {
  const { player, cur, planting } = game;
  if (!cur || !holds[cur]) return;
  const { hip, right, left, muzzle } = holds[cur]!;
  const { at: sights, tilt } = sightLine(cur);
  const { w, aim, kick } = player;
  const share = ease(aim);
  const speed = Math.hypot(player.vx, player.vz);
  const sway = (1 - share * 0.85) * clamp(speed / 5) * 0.018;
  const turn = player.stride * 2 * Math.PI;
  const total = w.state === 'switch' ? 0.45 : weapons[cur].reload || 0.9;
  const low = planting
    ? 1
    : w.state === 'switch'
      ? clamp(1 - w.t / total)
      : w.state === 'reload'
        ? Math.sin(clamp(1 - w.t / total) * Math.PI) * 0.75
        : 0;
  const isThrowing = w.state === 'cool' && weapons[cur].cat === 4;
  const place = M4.chain(
    eyes,
    M4.translate(
      mix(hip[0], sights[0], share) + Math.sin(turn) * sway,
      mix(hip[1], sights[1], share) -
        Math.abs(Math.cos(turn)) * sway -
        low * 0.22 -
        (isThrowing ? 0.3 : 0) +
        Math.sin(time * 1.4) * 0.0012,
      mix(hip[2], sights[2], share) + kick * 0.07,
    ),
    M4.rotX(tilt * share + kick * 0.09 * (1 - share * 0.6) - low * 0.55 + (cur === 'papers' ? 0.85 : 0)),
    M4.rotZ(player.lean * 0.12 + (w.state === 'reload' ? low * 0.5 : 0)),
  );
  view.r.draw(view.gun(cur).mesh, place, { rim: 0.05 });
  // What is held flat before the eyes is held from below.
  const wrist = cur === 'papers' ? M4.mul(M4.rotX(-0.85), M4.translate(0, -0.02, 0)) : M4.ident();
  const sleeve = game.disguised ? 0x5c6656 : 0x5a4c34;
  if (right) view.r.draw(armMesh(view, 1, sleeve), M4.chain(place, M4.translate(...right), wrist));
  if (left && (w.state !== 'reload' || low < 0.3))
    view.r.draw(armMesh(view, -1, sleeve), M4.chain(place, M4.translate(...left), wrist));
  if (player.isFiring && muzzle) flash(view, place, muzzle);
}

function flash(view: View, place: Matrix, muzzle: number): void {
  const [x, y, z] = M4.point(place, [0, 0.045, muzzle]);
  view.effects.flash(x, y, z, 9, [2, 1.35, 0.7], 0.06);
  const mesh = view.gun('flash').mesh;
  const size = 0.8 + Math.random() * 0.6;
  view.r.draw(mesh, M4.chain(place, M4.translate(0, 0.045, muzzle), M4.rotZ(Math.random() * 3), M4.scale(size)), {
    additive: true,
    glows: true,
    noFog: true,
  });
}

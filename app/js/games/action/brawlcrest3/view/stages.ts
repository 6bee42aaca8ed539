/*
 * Builds, draws and frees the surroundings of a stage: a backdrop that moves with the eye, a
 * textured floor with an optional decal, and the props on it. buildStage is a generator that makes
 * textures and meshes in steps and hands them over together as its return value. drawStage reads
 * that bundle without changing it, and freeStage gives its meshes and textures back, after which
 * it must not be drawn again. The scattered props and the floor picture take their random numbers
 * from seeds made of the stage's id.
 */
import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Texture } from '#lib/gpu/renderer.ts';
import type { OwnMesh } from '#lib/gpu/tool.ts';
import type { Vector } from '#lib/vector.ts';
import { Rng } from '../rules/core.ts';
import { corridorProps, place } from './corridors.ts';
import { FLOOR, type Pen } from './floors.ts';
import { FLOOR_TILE, type GL } from './gl.ts';
import { hashStr, PANO_H, PANO_W, paintPano } from './panoramas.ts';
import type { Stage } from './stage-table.ts';

/** The side of a floor's picture, and how far the floor goes. */
const S = 512;
const edge = 48;
const far = 60;
/** The panorama goes around three times: one sees a sixth of the circle, and it should be sharp. */
const rounds = 3;

/** What stands around the ring. */
export function buildProps(st: Stage): Builder {
  const b = new Builder();
  // The seed hangs on the id alone. Each draw moves the sequence on, so adding or dropping one
  // shifts whatever is placed after it.
  const rng = new Rng(hashStr(`${st.id}:props`));
  for (const prop of st.props) {
    const { n = 1, at, a0 = 0, spread = Math.PI * 2, jit = 0.6, r0 = 9, r1 = r0, faceIn } = prop;
    for (let i = 0; i < n; i++) {
      let [x, z] = at ?? [0, 0];
      if (!at) {
        // Each copy starts in its own slice and moves on by a random part of it. With n = 4, a
        // full circle and jit 0.6, copy 1 lands between 90° and 144°.
        const a = a0 + (spread * (i + rng.next() * jit)) / n;
        const r = r0 + rng.next() * (r1 - r0);
        [x, z] = [Math.cos(a) * r, Math.sin(a) * r];
      }
      // With `faceIn` the angle points from the prop back to the centre. A prop with a fixed place
      // keeps turn 0, and a scattered one is turned at random.
      const turn = faceIn ? Math.atan2(-z, -x) : at ? 0 : rng.next() * 2 * Math.PI;
      place(b, prop, x, z, turn, rng);
    }
  }
  return b;
}

/**
 * Painters for a canvas of 512 by 512 with its middle at 256. The arcs end at 7, a little over 2π,
 * which closes the circle.
 */
const decals: Readonly<Record<NonNullable<Stage['decal']>, (g: Pen) => void>> = {
  ring(g) {
    g.strokeStyle = 'rgba(255,244,220,0.5)';
    g.lineWidth = 7;
    g.beginPath();
    g.arc(256, 256, 236, 0, 7);
    g.stroke();
    g.lineWidth = 2;
    g.beginPath();
    g.arc(256, 256, 222, 0, 7);
    g.stroke();
  },
  compass(g) {
    g.strokeStyle = g.fillStyle = 'rgba(60,30,30,0.5)';
    g.lineWidth = 4;
    for (const r of [150, 232]) {
      g.beginPath();
      g.arc(256, 256, r, 0, 7);
      g.stroke();
    }
    for (let ray = 0; ray < 16; ray++) {
      g.save();
      g.translate(256, 256);
      g.rotate((ray / 16) * Math.PI * 2);
      g.beginPath();
      // Every fourth ray is long (232), the ones halfway between are 190 and the odd ones 150.
      // Each is half an arrowhead, filled on one side of its axis only.
      g.moveTo(0, -(ray % 4 ? (ray % 2 ? 150 : 190) : 232));
      g.lineTo(ray % 4 ? 10 : 20, 0);
      g.lineTo(0, 0);
      g.fill();
      g.restore();
    }
  },
  board(g) {
    for (let cell = 0; cell < 64; cell++) {
      // Adding the row number shifts the pattern by one per row: cell 0 is light, and cell 8 below
      // it gives 9 and is dark.
      g.fillStyle = (cell + Math.floor(cell / 8)) % 2 ? 'rgba(50,30,14,0.55)' : 'rgba(244,230,196,0.55)';
      g.fillRect(48 + (cell % 8) * 52, 48 + Math.floor(cell / 8) * 52, 52, 52);
    }
    g.strokeStyle = 'rgba(50,30,14,0.6)';
    g.lineWidth = 6;
    g.strokeRect(44, 44, 424, 424);
  },
  tracks(g) {
    for (const y of [150, 340]) {
      g.fillStyle = 'rgba(40,30,26,0.4)';
      for (let x = 0; x < 512; x += 26) g.fillRect(x, y - 12, 12, 64);
      g.fillStyle = 'rgba(30,40,50,0.85)';
      for (const rail of [0, 36]) g.fillRect(0, y + rail, 512, 5);
    }
  },
  net(g) {
    g.strokeStyle = 'rgba(255,255,255,0.65)';
    g.lineWidth = 3;
    for (const r of [60, 120, 180, 240]) {
      g.beginPath();
      g.arc(256, 256, r, 0, 7);
      g.stroke();
    }
    g.beginPath();
    g.moveTo(0, 256);
    g.lineTo(512, 256);
    g.moveTo(256, 0);
    g.lineTo(256, 512);
    g.stroke();
  },
};

export interface Built {
  top: OwnMesh;
  sky: OwnMesh;
  panoTex: Texture;
  floor: OwnMesh;
  floorTex: Texture;
  decal: OwnMesh | undefined;
  decalTex: Texture | undefined;
  props: OwnMesh;
}

const meshOf = (gl: GL, b: Builder): OwnMesh => gl.mesh(b.vertexData.slice(), b.indexData.slice());

function around(gl: GL, horizon: number): OwnMesh {
  const b = new Builder();
  // One copy of the picture covers a third of the circle, about 125.7 units, and this height keeps
  // its proportions.
  const high = ((2 * Math.PI * far) / rounds) * (PANO_H / PANO_W);
  // `horizon` is the share of the picture above the skyline, which is laid at height 1.25. At 0.6,
  // 60% of the height is above it and 40% below.
  const [y0, y1] = [1.25 - (1 - horizon) * high, 1.25 + horizon * high];
  const sides = 36;
  for (let side = 0; side < sides; side++) {
    const [a, c] = [side, side + 1].map((at) => (at / sides) * 2 * Math.PI) as [number, number];
    // u runs from 0 to 3 over the whole circle, so the texture has to repeat sideways.
    const [u0, u1] = [(side / sides) * rounds, ((side + 1) / sides) * rounds];
    const point = (angle: number, y: number) => [Math.cos(angle) * far, y, Math.sin(angle) * far];
    b.quad(point(a, y0), point(c, y0), point(c, y1), point(a, y1), 0xffffff, [
      [u0, 0],
      [u1, 0],
      [u1, 1],
      [u0, 1],
    ]);
  }
  return meshOf(gl, b);
}

function above(gl: GL, colour: string, low: string): OwnMesh {
  const b = new Builder();
  // Reads "#rrggbb" into parts from 0 to 1. A short form such as "#abc" would leave the last part
  // NaN.
  const part = (hex: string) => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255);
  const [zenith, side] = [
    [...part(colour), 1],
    [...part(low), 1],
  ];
  b.prism(20, far * 1.2, far * 1.2, 12, 2, 2, 70, side, { topColor: zenith, capBottom: false });
  b.at(0, 60, 0, (one) => one.box(far * 3, 0.5, far * 3, zenith));
  return meshOf(gl, b);
}

function ground(gl: GL): OwnMesh {
  const b = new Builder();
  // Small in the middle, where light and fog are looked at closely.
  const cuts = [-edge, -20, -10, -5, 0, 5, 10, 20, edge];
  for (let i = 0; i + 1 < cuts.length; i++)
    for (let j = 0; j + 1 < cuts.length; j++) {
      const [x0, x1, z0, z1] = [cuts[i]!, cuts[i + 1]!, cuts[j]!, cuts[j + 1]!];
      // Depends on the position alone, so neighbouring quads meet without a seam. The world's
      // origin falls on the middle of a tile.
      const uv = (x: number, z: number) => [x / FLOOR_TILE + 0.5, z / FLOOR_TILE + 0.5];
      b.quad([x0, 0, z1], [x1, 0, z1], [x1, 0, z0], [x0, 0, z0], 0xffffff, [
        uv(x0, z1),
        uv(x1, z1),
        uv(x1, z0),
        uv(x0, z0),
      ]);
    }
  return meshOf(gl, b);
}

/** Makes a stage in steps, so that a picture can be drawn between two of them. */
export function* buildStage(gl: GL, st: Stage, corridor = 0): Generator<undefined, Built> {
  // Passes on the pauses of the painting itself, then takes the finished canvas. The caller must
  // run the generator to its end, since the result comes only with the last step.
  const canvas = yield* paintPano(st, document.createElement('canvas'));
  const { r } = gl;
  const panoTex = r.texture(PANO_W, (pen) => pen.drawImage(canvas, 0, 0), { height: PANO_H, mipmaps: true });
  yield;
  const paint = FLOOR[st.floor.k] ?? FLOOR.grid!;
  const floorTex = r.texture(S, (pen) => paint(pen, S, new Rng(hashStr(`${st.id}:floor`)), st.floor));
  yield;
  const props = meshOf(gl, corridor ? corridorProps(st, corridor, new Builder()) : buildProps(st));
  yield;
  const decalTex = st.decal && !corridor ? r.texture(512, decals[st.decal], { clamp: true }) : undefined;
  const d = new Builder();
  // Lies 0.003 above the floor so that the two don't fight over depth. The mesh is uploaded only
  // if there is a decal texture, which a corridor never has.
  d.quad([-3.6, 0.003, 3.6], [3.6, 0.003, 3.6], [3.6, 0.003, -3.6], [-3.6, 0.003, -3.6], 0xffffff);
  return {
    top: above(gl, st.sky[0]!, st.sky[0]!),
    sky: around(gl, st.horizon),
    panoTex,
    floor: ground(gl),
    floorTex,
    decal: decalTex && meshOf(gl, d),
    decalTex,
    props,
  };
}

export function freeStage(gl: GL, { top, sky, floor, decal, props, panoTex, floorTex, decalTex }: Built): void {
  for (const mesh of [top, sky, floor, decal, props]) if (mesh) gl.tool.free(mesh);
  for (const texture of [panoTex, floorTex, decalTex]) if (texture) gl.r.freeTexture(texture);
}

/** Sky, floor and what stands there, in this order. The sky goes with the eye and never comes nearer. */
export function drawStage(gl: GL, built: Built, eye: Vector): void {
  const backdrop = { unlit: true, nofog: true, depthWrite: false, cull: false };
  // Follows the eye in x and z but not in height. As the backdrop writes no depth, it must be
  // drawn first, and everything later covers it.
  gl.withMatrix(M4.mul(gl.vp, M4.translate(eye[0], 0, eye[2])), () => {
    gl.draw(built.top, backdrop);
    gl.draw(built.sky, { ...backdrop, tex: built.panoTex });
  });
  gl.draw(built.floor, { tex: built.floorTex, isMatt: true });
  if (built.decal && built.decalTex)
    gl.draw(built.decal, { tex: built.decalTex, blend: true, depthWrite: false, isMatt: true });
  gl.draw(built.props);
}

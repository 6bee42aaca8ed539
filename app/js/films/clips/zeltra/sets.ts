/*
 * Draws the surroundings and the light of each scene, one frame at a time. `SETS` maps a set's
 * name to a plan: `env` yields the lighting, `draw` the scenery, and the optional `after` the
 * glows and blended things that go on top of the people. The plans share the helpers of
 * `SetTools`, which takes meshes and textures from `Scenery` and adds its own drawing to that of
 * `Lights`. Motion is worked out afresh from the time, the beat and the progress of the shot in
 * `Stage`, so nothing is remembered from one frame to the next. Order within a plan matters
 * wherever something is blended or drawn without the depth test.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, DrawOptions, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Focus } from './cameras.ts';
import { BURSTS } from './cast.ts';
import { lastBlow } from './fight.ts';
import type { Scenery } from './scenery.ts';
import { bar, type ZeltraShot } from './shots.ts';
import { streetLength } from './town.ts';
import { type Actor, bikeWay, burstTurn, climbHeight, type Driven, vanWay } from './world.ts';

/**
 * All that a plan may read about the moment being drawn. Plans only read it, so the same stage can
 * be passed to `env`, `draw` and `after` in turn.
 */
export interface Stage {
  t: number;
  /**
   * A running count with fractions, not a position within the bar. `cos(2 * PI * beat)` therefore
   * peaks on every whole beat, and `Math.floor(beat / 4)` steps once in four beats.
   */
  beat: number;
  /** How loud the drums are. */
  energy: number;
  shot: ZeltraShot;
  /** How far the shot has come. */
  u: number;
  cast: readonly Actor[];
  vehicles: readonly Driven[];
  focus: Focus;
  camera: Camera;
  /** What the old television shows. */
  feed?: Texture;
}

/**
 * A plan without `floor` names no height for shadows: `burst`, `glide`, `deep` and `climb` leave
 * it out.
 */
export interface SetPlan {
  env(stage: Stage): Lighting;
  draw(tools: SetTools, stage: Stage): void;
  /** What is drawn after the people: light and everything one can see through. */
  after?(tools: SetTools, stage: Stage): void;
  /** Height of the floor on which shadows fall. */
  floor?: number;
  bloom: number;
}

const { cos, max, min, PI, sin } = Math;

/** Draws things of the sets. */
export class SetTools extends Lights {
  readonly s: Scenery;

  constructor(r: Renderer, s: Scenery) {
    super(r);
    this.s = s;
  }

  /**
   * The sky is moved to the eye in every frame, so the camera can't come nearer to it or leave it.
   * Fog is off, or the far mesh would sink into the fog colour.
   */
  sky(mesh: Mesh, { camera }: Stage): void {
    const [x, y, z] = camera.eye as [number, number, number];
    this.r.draw(mesh, M4.translate(x, y, z), { noFog: true, glows: true });
  }

  /**
   * Parts and facades are matched by index, so both lists must keep the same order. A part without
   * a facade at its index is drawn untextured. The fixed `spec` and `rim` come after `options` and
   * so win over whatever the caller passes.
   */
  houses(parts: readonly Mesh[], matrix: Matrix | null = null, options: DrawOptions = {}): void {
    const { facades } = this.s.textures;
    parts.forEach((mesh, at) => {
      const texture = facades[at];
      this.r.draw(mesh, matrix, { ...options, spec: [0, 1], rim: 0, ...(texture && { texture }) });
    });
  }

  /** The sun low over the horizon; over water with its road of light. */
  sunrise({ camera }: Stage, overWater: boolean): void {
    // The sun hangs at a fixed offset from the eye, not at a place in the world, so it stays
    // equally far however the camera travels.
    const eye = camera.eye!;
    const way = [-60, 7, -150];
    this.glow(V3.add(eye, way), 90, [1, 0.55, 0.25], 0.5);
    this.glow(V3.add(eye, way), 20, [1, 0.9, 0.68], 1);
    if (!overWater) return;
    // The centre of the road of light lies 0.36 of the way to the sun, about 58 units off (21.6 in
    // x, 54 in z). Its height is fixed just above the water and doesn't follow the eye.
    const middle = M4.translate(eye[0]! + way[0]! * 0.36, 0.04, eye[2]! + way[2]! * 0.36);
    // Turns the long side of the plate towards the sun, so the road runs from below the viewer to
    // the horizon.
    const turn = M4.rotY(Math.atan2(way[0]!, way[2]!));
    const { gl } = this.r;
    gl.disable(gl.DEPTH_TEST); // Far away, depth does not tell it from the water.
    for (const [width, alpha] of [
      [16, 0.35],
      [5, 0.6],
    ] as const)
      this.r.draw(this.plate, M4.chain(middle, turn, M4.rotX(-PI / 2), M4.scale(width, 120, 1)), {
        texture: this.spot,
        tint: [1, 0.62, 0.38],
        alpha,
        additive: true,
        noFog: true,
        glows: true,
      });
    // The depth test must come back on here, or whatever is drawn next would ignore what stands in
    // front of it.
    gl.enable(gl.DEPTH_TEST);
  }

  /** A rope or a wire between two points. */
  line(from: readonly number[], to: readonly number[], width: number, tint: readonly number[]): void {
    // The matrix is written out by hand, four numbers for each axis and then the origin. The y
    // axis is the whole vector from start to end, so one unit of the mesh's height spans the line,
    // while x and z only carry the width.
    const along = V3.sub(to, from);
    // The slanted helper vector gives a sideways direction for upright, level and straight-ahead
    // lines alike. A line parallel to it, or one of no length, has no such direction, so the two
    // points must differ.
    const x = V3.norm(V3.cross(along, [0.2, 0.1, 1]));
    const z = V3.norm(V3.cross(x, along));
    const place = [...V3.mul(x, width), 0, ...along, 0, ...V3.mul(z, width), 0, from[0]!, from[1]!, from[2]!, 1];
    this.r.draw(this.s.meshes.line, new Float32Array(place), { tint });
  }

  /**
   * The road and houses stay around the origin and slide past instead of the camera driving on;
   * `way` is the distance covered. The road mesh itself rests while its texture scrolls one repeat
   * for every 8 units.
   */
  street(way: number): void {
    const { meshes, textures, street } = this.s;
    this.r.draw(meshes.road, null, {
      texture: textures.road,
      uvScroll: [0, (way / 8) % 1],
      rim: 0.05,
      spec: [0.25, 20],
    });
    // Only the remainder within one street length is used. When it falls back to zero, each copy
    // of the houses lands where its neighbour just stood, so the jump can't be seen.
    const offset = way % streetLength;
    for (let part = -2; part <= 3; part++) this.houses(street, M4.translate(0, 0, part * streetLength - offset));
    for (let part = -1; part <= 2; part++) {
      for (let lamp = 0; lamp < 4; lamp++) {
        // Four lamps, 14 apart, belong to each part: with no offset, part 0 has them at -21, -7, 7
        // and 21. The `drive` set counts on the same spacing of 14 for the light that sweeps
        // through the van.
        const z = part * streetLength - offset - 21 + lamp * 14;
        // Lamps too far behind or ahead are skipped, which saves two glows apiece.
        if (z < -24 || z > 60) continue;
        for (const x of [-5.2, 5.2]) this.glow([x, 4.45, z], 2.6, [1, 0.75, 0.4], 0.55);
      }
    }
  }

  /**
   * The detailed town stands in the middle, with plain copies 84 units to the left, to the right
   * and towards -z. Nothing is set on the +z side, so a camera looking that way would find the
   * town ending.
   */
  roofs(): void {
    const { meshes, textures, town, underRoofs } = this.s;
    this.houses(town);
    for (const x of [-84, 84]) this.houses(this.s.wholeTown, M4.translate(x, 0, 0));
    this.houses(this.s.wholeTown, M4.translate(0, 0, -84));
    this.r.draw(underRoofs[0], null, { texture: textures.facades[1]! });
    this.r.draw(underRoofs[1]);
    this.r.draw(meshes.roofTop, null, { texture: textures.concrete });
    this.r.draw(meshes.roofThings);
    this.r.draw(meshes.floor, M4.translate(0, -0.2, 0), { tint: [0.12, 0.13, 0.2] });
  }
}

const moonlight = {
  sunDir: V3.norm([0.5, -0.62, 0.6]),
  sunColor: [0.62, 0.72, 1.1],
  ambTop: [0.3, 0.33, 0.58],
  ambBottom: [0.24, 0.17, 0.3],
};
/**
 * Background and fog share one colour, so distant houses fade into the sky behind them without an
 * edge.
 */
const nightFog = { clear: [0.17, 0.12, 0.31], fogColor: [0.17, 0.12, 0.31], fogNear: 30, fogFar: 150 };
/**
 * Gives 1 while the sum inside is positive and 0.5 while it is negative, so the sign mostly burns
 * and now and then dips. At t = 0 the sum is 0.93, giving 1; at t = 1.5 it is about -0.95, giving
 * 0.5. The two sines have different speeds, which keeps the dips irregular.
 */
const neon = (t: number) => 0.75 + 0.25 * Math.sign(sin(t * 7) + 0.93 + sin(t * 3.1));

/**
 * Whoever picks from this list wraps the index with `% 6`, so a change in the number of colours
 * must be made in those places too.
 */
const spots = [
  [1, 0.35, 0.6],
  [0.3, 0.7, 1],
  [1, 0.8, 0.3],
  [0.5, 1, 0.6],
  [0.8, 0.45, 1],
  [1, 0.5, 0.25],
];

/** Lamps that swing to the music; `height` is that of the stage. */
function lightShow(tools: SetTools, { beat, energy }: Stage, height: number, strength = 1): void {
  for (let lamp = 0; lamp < 6; lamp++) {
    const x = -4.5 + lamp * 1.8;
    // One full swing takes four beats. The 1.1 per lamp sets each a little behind its neighbour,
    // so a wave runs along the row.
    const swing = sin((PI * beat) / 2 + lamp * 1.1);
    // Every four beats the colours move on by one lamp. At beat 9, lamp 5 takes entry (5 + 2) % 6
    // = 1.
    const colour = spots[(lamp + Math.floor(beat / 4)) % 6]!;
    const from = [x, height + 5.4, -3];
    // Runs from 1 on the beat to 0.2 halfway between beats. It is multiplied by the energy below,
    // so with silent drums the beams hold steady at 0.14 instead of pulsing.
    const hit = 0.6 + 0.4 * cos(2 * PI * beat);
    const to = [x + swing * 2.6, height, 1.4 + cos((PI * beat) / 4 + lamp)];
    tools.beam(from, to, 7, colour, strength * (0.14 + 0.12 * energy * hit));
    tools.glow(from, 0.9, colour, strength * 0.9);
    // The pool lies at the very point where the beam ends, so the two have to share `to`.
    tools.pool(to, 2.6, colour, strength * (0.16 + 0.14 * energy * hit));
  }
}

function drawStage(tools: SetTools, stage: Stage): void {
  const { meshes, textures } = tools.s;
  const { beat } = stage;
  // Rounding down first makes the picture jump twice a beat instead of sliding. At beat 3.6 this
  // is 7 / 8 = 0.875.
  const step = Math.floor(beat * 2) / 8;
  tools.r.draw(meshes.floor, null, { tint: [0.07, 0.07, 0.1] });
  tools.r.draw(tools.plate, M4.chain(M4.translate(0, 4.1, -3.75), M4.scale(9.6, 5, 1)), {
    texture: textures.glitch,
    uvScroll: [step, step * 0.6],
    tint: [0.62, 0.62, 0.7],
    noFog: true,
    glows: true,
  });
  tools.r.draw(meshes.stage);
  // The gear is raised to the height of the stage, 1, which is also the `floor` of that set and
  // the height handed to `lightShow`.
  tools.r.draw(meshes.gear, M4.translate(0, 1, 0));
  tools.r.draw(meshes.band, M4.chain(M4.translate(0, 7.5, -3.4), M4.scale(0.8)), { noFog: true });
}
function drawCrowd(tools: SetTools, { beat }: Stage): void {
  const { crowdA, crowdB } = tools.s.meshes;
  // The two halves of the crowd take turns: sine and cosine put one at its highest just when the
  // other is down, and each jumps once a beat.
  tools.r.draw(crowdA, M4.translate(0, 0.16 * Math.abs(sin(PI * beat)), 0), { rim: 0.45 });
  tools.r.draw(crowdB, M4.translate(0.5, 0.16 * Math.abs(cos(PI * beat)), 1.4), { rim: 0.45 });
  // Lighters, held up high.
  for (let flame = 0; flame < 14; flame++) {
    // Multiplying and taking the remainder scatters the flames without random numbers, so they
    // keep their places from frame to frame. Flame 2 gets 74 % 66 = 8, hence x = -6.6 + 1.6 = -5
    // before the sway.
    const x = -6.6 + ((flame * 37) % 66) / 5 + 0.16 * sin((PI * beat) / 2 + flame);
    const at = [x, 2.02 + 0.06 * (flame % 3), 5 + ((flame * 53) % 34) / 10];
    tools.glow(at, 0.34, [1, 0.55, 0.2], 0.7);
    tools.glow(at, 0.09, [1, 0.95, 0.7], 0.9 + 0.1 * sin(beat * 40 + flame));
  }
}
/**
 * Reads nothing but `beat` and `energy`. The `solo` set relies on this, as it passes an object
 * with just these two; any further field used here would be undefined there.
 */
const stageLight = ({ beat, energy }: Stage): Lighting => {
  // The same step of four beats as in `lightShow`, so this light has the colour of the first lamp.
  const colour = spots[Math.floor(beat / 4) % 6]!;
  return {
    sunDir: V3.norm([0.2, -0.6, -0.75]),
    sunColor: [0.62, 0.58, 0.56],
    ambTop: [0.36, 0.32, 0.46],
    ambBottom: [0.22, 0.18, 0.28],
    clear: [0.02, 0.02, 0.05],
    fogColor: [0.06, 0.04, 0.12],
    fogNear: 8,
    fogFar: 34,
    points: [
      { pos: [3 * sin(beat), 4.5, -2], color: V3.mul(colour, 1.6 + 1.6 * energy) },
      { pos: [-3, 2, 3.4], color: [0.5, 0.3, 0.9], k: 0.8 },
    ],
  };
};

/**
 * `set` and `finale` hand out this very object every time, so whoever receives it must not change
 * it; `streetLight` is shared in the same way.
 */
const studioLight: Lighting = {
  sunDir: V3.norm([-0.35, -0.75, -0.55]),
  sunColor: [0.82, 0.77, 0.66],
  ambTop: [0.42, 0.42, 0.5],
  ambBottom: [0.3, 0.25, 0.22],
  clear: [0.05, 0.045, 0.06],
  fogColor: [0.05, 0.045, 0.06],
  fogNear: 9,
  fogFar: 22,
  points: [
    { pos: [-3.2, 2.7, 2], color: [0.9, 0.8, 0.6] },
    { pos: [1.6, 2.3, -0.6], color: [1, 0.92, 0.78] }, // For whoever holds the slate.
  ],
};
function drawStudio(tools: SetTools): void {
  const { meshes } = tools.s;
  tools.r.draw(meshes.studio);
  tools.r.draw(meshes.backstage);
  tools.r.draw(meshes.flats);
}
const lampGlows = (tools: SetTools) => {
  for (const [x, z] of [
    [-3.5, 2.3],
    [3.6, 2.1],
    [-4.3, -2.3],
    [4.3, -2.3],
  ] as const)
    tools.glow([x, 2.62, z], 1.7, [1, 0.9, 0.7], 0.5);
};

/**
 * Takes the sun from `moonlight` and replaces the rest. Its fog closes in sooner than `nightFog`,
 * which hides the end of the few street parts that are drawn.
 */
const streetLight: Lighting = {
  ...moonlight,
  ambTop: [0.32, 0.33, 0.52],
  ambBottom: [0.3, 0.24, 0.26],
  clear: [0.1, 0.08, 0.2],
  fogColor: [0.1, 0.08, 0.2],
  fogNear: 14,
  fogFar: 75,
  points: [
    { pos: [-4.6, 4.2, 2], color: [1.5, 1.05, 0.55] },
    { pos: [4.6, 4.2, -3], color: [1.5, 1.05, 0.55] },
  ],
};

/**
 * The plans call `cabin`, `afloat` and `splash` from further down. That works because they are
 * reached only when a frame is drawn, after the whole module has been set up, `sinceSplash`
 * included.
 */
export const SETS: Readonly<Record<string, SetPlan>> = {
  set: { env: () => studioLight, draw: drawStudio, after: lampGlows, floor: 0, bloom: 0.35 },

  roofs: {
    bloom: 0.75,
    floor: 10,
    // In the shaft two warm lights hang one above the other. In the other shots a single light
    // keeps one unit to the left of the third actor, or stays at x = -1 if there are fewer actors.
    env: ({ t, shot, cast }) => ({
      ...moonlight,
      ...nightFog,
      points: [
        { pos: [4.3, 12, -1.9], color: [1.8, 1.2, 0.6] },
        { pos: [0, 13, -14], color: [1.6, 0.4, 1.2], k: neon(t) },
        ...(shot.cam === 'shaft'
          ? [3, 6.6].map((y) => ({ pos: [-0.5, y, 0.2], color: [1.9, 0.6, 0.35] }))
          : [{ pos: [(cast[2]?.pose.x ?? 0) - 1, 16, 18], color: [0.9, 0.8, 1.2] }]),
      ],
    }),
    draw(tools, stage) {
      const { meshes, textures } = tools.s;
      tools.sky(meshes.nightSky, stage);
      // A wide pale halo and a small white core share one offset from the eye, so they stay put in
      // the sky. They precede the roofs, which can then cover them.
      tools.glow(V3.add(stage.camera.eye!, [-60, 62, -120]), 24, [0.75, 0.82, 1], 0.8);
      tools.glow(V3.add(stage.camera.eye!, [-60, 62, -120]), 9, [1, 1, 1], 1);
      tools.roofs();
      tools.r.draw(meshes.shaft, null, { texture: textures.brick });
      tools.r.draw(meshes.band, M4.chain(M4.translate(0.5, 13.4, -17), M4.scale(1.7)), {
        tint: V3.mul([1, 1, 1], neon(stage.t)),
      });
    },
    after(tools, { t }) {
      tools.glow([4.3, 12.1, -2], 2.2, [1, 0.75, 0.4], 0.7);
      tools.glow([4.6, 10.6, 2.2], 2.4, [1, 0.7, 0.35], 0.4);
      // Ten puffs share one cycle, a tenth apart, each lasting about 2.9 seconds. They grow and
      // fade while rising and reach zero at the top, so the return to the bottom isn't noticed. At
      // t = 2, puff 5 has `up` = 0.2, height 11.38 and strength 0.176.
      for (let puff = 0; puff < 10; puff++) {
        const up = (t * 0.35 + puff * 0.1) % 1;
        const x = puff % 2 ? 2.6 : -3.3;
        tools.glow([x + up * 0.7, 11 + up * 1.9, -1.3], 0.4 + up * 1.3, [0.5, 0.48, 0.7], 0.22 * (1 - up));
      }
      // Uses the same flicker as the tint in `draw`, so the glow dips together with the letters.
      tools.glow([0.5, 15.2, -17], 17, [1, 0.35, 0.85], 0.35 * neon(t));
    },
  },

  drive: {
    bloom: 0.7,
    floor: 0,
    env: ({ t, shot }) => {
      // The van stands behind the camera and throws its light at whoever is in the way.
      const headlights = [-0.7, 0.7].map((x) => ({ pos: [x, 1.3, 8], color: [1.5, 1.45, 1.25] }));
      if (shot.cam === 'robot') return { ...streetLight, points: [...streetLight.points!, ...headlights] };
      if (shot.cam !== 'inside') return streetLight;
      // One street lamp goes by for every 14 units driven, and the light moves from z = 6 to z =
      // -6 meanwhile. At 35 units, `passing` is 0.5 and the light is level with z = 0.
      const passing = (vanWay(t) / 14) % 1;
      return {
        ...streetLight,
        ambTop: [0.36, 0.36, 0.5],
        points: [
          { pos: [1.5, 2.6, 6 - passing * 12], color: [2, 1.4, 0.8] },
          { pos: [0, 1.1, 1.5], color: [0.35, 0.7, 0.5] },
        ],
      };
    },
    draw(tools, stage) {
      tools.sky(tools.s.meshes.nightSky, stage);
      // In the `robot` shot the van is standing, so the street is frozen at the distance reached
      // when the shot began.
      const standing = stage.shot.cam === 'robot' ? vanWay(stage.shot.start) : vanWay(stage.t);
      tools.street(standing);
      if (stage.shot.cam === 'inside') cabin(tools);
    },
  },

  burst: {
    bloom: 0,
    env: ({ shot }) => ({
      sunDir: V3.norm([-0.4, -0.5, -0.8]),
      sunColor: [0.75, 0.75, 0.7],
      ambTop: [0.62, 0.62, 0.66],
      ambBottom: [0.5, 0.45, 0.5],
      clear: V3.mul([1, 0.9, 0.5], BURSTS[shot.cam] ? 1 : 0),
    }),
    draw(tools, { t, u, shot, beat }) {
      const { meshes, textures } = tools.s;
      // Each shot of this set needs an entry in `BURSTS` under its camera name, and a paper and a
      // shout under the same name; without the entry, taking `rays` from it throws.
      const { rays } = BURSTS[shot.cam]!;
      // Splits a packed colour into red, green and blue from 0 to 1: 0xff8000 becomes 1, 0.502 and
      // 0.
      const [a, b] = rays.map((colour) => [
        ((colour >> 16) & 255) / 255,
        ((colour >> 8) & 255) / 255,
        (colour & 255) / 255,
      ]) as [number[], number[]];
      // The turn stands first in every chain, so paper, stars and shout swing round together and
      // keep their distances from one another.
      const page = M4.rotY(burstTurn(shot.cam));
      tools.r.draw(tools.plate, M4.chain(page, M4.translate(0, 1.15, -3.4), M4.scale(15, 8.4, 1)), {
        texture: textures.papers[shot.cam]!,
        glows: true,
        uvScroll: [t * 0.08, t * 0.05],
      });
      // The star shoots up in the first quarter of the shot, then only throbs by 0.06 with the
      // beat.
      const grow = 0.3 + 0.9 * ease(min(1, u * 4)) + 0.06 * cos(2 * PI * beat);
      const place = (z: number, turn: number, size: number) =>
        M4.chain(page, M4.translate(0, 1.15, z - 3), M4.rotZ(turn), M4.scale(size, size, 1));
      // A dark copy, a tenth larger and slightly further back, makes the outline. It must turn
      // exactly like the star in front of it, or the rim would become uneven.
      tools.r.draw(meshes.burstA, place(-0.1, t * 0.5, grow * 1.1), { tint: [0.07, 0.07, 0.1] });
      tools.r.draw(meshes.burstA, place(0, t * 0.5, grow), { tint: a });
      tools.r.draw(meshes.burstA, place(0.1, -t * 0.4, grow * 0.62), { tint: b });
    },
    after(tools, { u, shot }) {
      const { textures } = tools.s;
      // The shout grows during the first fifth of the shot. The sine swells it by up to a quarter
      // halfway through and is back at nothing by the end, which gives the pop.
      const size = lerp(0.2, 1, ease(min(1, u * 5))) * (1 + 0.25 * sin(min(1, u * 5) * PI));
      // In these two shots the shout goes to the left, and the sign also reverses its tilt.
      const side = shot.cam === 'fly' || shot.cam === 'kick' ? -1 : 1;
      tools.r.draw(
        tools.plate,
        M4.chain(
          M4.rotY(burstTurn(shot.cam)),
          M4.translate(side * 1.2, shot.cam === 'fly' ? 0.5 : 1.62, 0.9),
          M4.rotZ(side * -0.12),
          M4.scale(1.5 * size, 0.47 * size, 1),
        ),
        { texture: textures.shouts[shot.cam]!, noFog: true },
      );
    },
  },

  word: {
    bloom: 0.8,
    floor: 0,
    env: ({ beat }) => ({
      sunDir: V3.norm([-0.3, -0.7, -0.6]),
      sunColor: [0.7, 0.7, 0.8],
      ambTop: [0.4, 0.38, 0.55],
      ambBottom: [0.4, 0.25, 0.4],
      clear: [0.05, 0.03, 0.12],
      fogColor: [0.05, 0.03, 0.12],
      fogNear: 9,
      fogFar: 30,
      points: [{ pos: [0, 1.6, 1.2], color: [1.4, 0.9, 1], k: 0.8 + 0.5 * cos(2 * PI * beat) }],
    }),
    draw(tools, { shot, beat, u }) {
      const { meshes, textures } = tools.s;
      // Any word other than this one shows the `roofs` mesh, so a new word needs its own case.
      const word = shot.word === 'ВЫШЕ' ? meshes.higher : meshes.roofs;
      // Falls from 1 to 0 in the first fifth of the shot, dropping the word from 3 units up; after
      // that only the bounce on the beat remains.
      const land = 1 - ease(min(1, u * 5));
      const height = 0.12 * Math.abs(sin(PI * beat)) + land * 3;
      for (let screen = 0; screen < 5; screen++) {
        // Five screens stand 3.6 apart around the middle, from -7.2 to 7.2, with every second one
        // a unit further back.
        const place = M4.chain(M4.translate((screen - 2) * 3.6, 3.1, -5 - (screen % 2)), M4.scale(3.2, 5.4, 1));
        const scroll = Math.floor(beat * 2 + screen) / 9;
        tools.r.draw(tools.plate, place, {
          texture: textures.glitch,
          uvScroll: [scroll, scroll * 0.7],
          tint: [0.36, 0.32, 0.5],
        });
      }
      // The floor mirrors the letters: they are drawn upside down beneath it first.
      tools.r.draw(word, M4.chain(M4.translate(0, -height, 0), M4.scale(1, -1, 1)), { tint: [0.5, 0.5, 0.5] });
      // The floor covers the mirrored letters at 0.72, so they shimmer through dimly. It has to be
      // blended after them; drawn first, it could not darken them.
      tools.r.draw(meshes.floor, null, { flat: [0.05, 0.03, 0.12, 0.72], blend: true });
      tools.r.draw(word, M4.translate(0, height, 0));
    },
  },

  stage: {
    bloom: 0.9,
    floor: 1,
    env: stageLight,
    draw: drawStage,
    // The comma runs both calls in one expression. The crowd comes second, on top of the beams.
    after: (tools, stage) => (lightShow(tools, stage, 1), drawCrowd(tools, stage)),
  },

  street: {
    bloom: 0.6,
    floor: 0,
    env: ({ beat }) => ({
      ...streetLight,
      points: [...streetLight.points!, { pos: [0, 2.4, 1.8], color: [1.5, 0.3, 0.2], k: 0.6 + 0.4 * cos(PI * beat) }],
    }),
    draw(tools, stage) {
      tools.sky(tools.s.meshes.nightSky, stage);
      // A constant distance, so the street stands still during the fight.
      tools.street(9);
      const { meshes, textures } = tools.s;
      tools.r.draw(meshes.sign, M4.chain(M4.translate(-5.6, 1.5, 3), M4.rotY(0.9)), { texture: textures.sign });
    },
    after(tools, { t, focus }) {
      const blow = lastBlow(t);
      const struckAt = blow && focus[blow.on];
      // Nothing flashes before the first blow, or when the one who was hit has no entry in
      // `focus`.
      if (!blow || !struckAt) return;
      // A flash where it lands, and sparks that fly out of it.
      const left = max(0, 1 - blow.since / 0.55);
      const at = V3.add(struckAt.hips, [0, 0.45, -0.2]);
      if (blow.since < 0.12) tools.glow(at, 1.7, [1, 0.95, 0.75], 1);
      for (let spark = 0; spark < 14; spark++) {
        // Steps of 0.7 spread the sparks over more than a full turn. The length of the struck
        // one's name shifts the pattern, so it differs between names of different length.
        const angle = spark * 0.7 + blow.on.length;
        // `left` runs from 1 to 0 within 0.55 seconds, so sparks start at the centre and fly
        // outwards while size and strength shrink to nothing. At 0.275 seconds the first spark is
        // 0.45 out, 0.12 in size and at half strength.
        const far = (1 - left) * (0.9 + 0.5 * sin(spark * 2.3));
        // The part with `far` squared pulls sparks down more the further they get, so their paths
        // bend as if they had weight.
        const place = V3.add(at, [cos(angle) * far, sin(angle) * far - far * far * 0.5, 0.3 * sin(spark * 5)]);
        tools.glow(place, 0.24 * left, [1, 0.8, 0.35], left);
      }
    },
  },

  bike: {
    bloom: 0.65,
    floor: 0,
    env: () => streetLight,
    draw(tools, stage) {
      tools.sky(tools.s.meshes.nightSky, stage);
      tools.street(bikeWay(stage.t));
      if (stage.shot.cam === 'ramp') {
        // The distance still to go until the ramp. It reaches zero 0.95 seconds after bar 27, and
        // because it is taken from `bikeWay`, the ramp moves exactly as fast as the street.
        const z = bikeWay(bar(27) + 0.95) - bikeWay(stage.t);
        // Once it lies 20 units behind, the ramp is no longer drawn.
        if (z > -20) tools.r.draw(tools.s.meshes.ramp, M4.chain(M4.translate(0, 0, z), M4.scale(0.42, 1, 1)));
      }
    },
    after(tools, { vehicles, t }) {
      // The first vehicle must be the bike. `M4.point` carries places on the bike into the world,
      // so lamp, beam and exhaust follow every lean and hop.
      const place = vehicles[0]!.place;
      tools.glow(M4.point(place, [0, 0.85, 0.9]), 0.9, [1, 0.95, 0.7], 0.9);
      tools.beam(M4.point(place, [0, 0.85, 0.9]), M4.point(place, [0, 0.2, 9]), 9, [1, 0.95, 0.7], 0.16);
      tools.glow(M4.point(place, [0.13, 0.34, -0.8 - 0.1 * sin(t * 40)]), 0.4, [1, 0.5, 0.2], 0.8);
    },
  },

  solo: {
    bloom: 0.8,
    floor: 0,
    // Spreading comes first, so the red background, the fog and the single light replace those of
    // the stage, while sun and ambient light stay.
    env: ({ beat }) => ({
      ...stageLight({ beat, energy: 1 } as Stage),
      clear: [0.12, 0.01, 0.03],
      fogColor: [0.12, 0.01, 0.03],
      points: [{ pos: [0, 3, 2], color: [2.2, 0.6, 0.5], k: 0.6 + 0.4 * cos(2 * PI * beat) }],
    }),
    draw(tools, { t, beat }) {
      const { meshes, textures } = tools.s;
      // It breathes but little: red stripes that run over the picture are flashes.
      const zoom = 1 + 0.03 * cos(2 * PI * beat);
      tools.r.draw(
        tools.plate,
        M4.chain(M4.translate(0, 2.4, -4), M4.rotZ(t * 0.15), M4.scale(24 * zoom, 24 * zoom, 1)),
        {
          texture: textures.diamonds,
          noFog: true,
          glows: true,
        },
      );
      tools.r.draw(meshes.floor, null, { tint: [0.26, 0.04, 0.06], spec: [0.8, 30] });
    },
    // This set's floor is at 0, so the lamps hang a unit lower than on the stage.
    after: (tools, stage) => lightShow(tools, stage, 0, 0.8),
  },

  glide: {
    bloom: 0.55,
    env: ({ t }) => {
      // Follows the dawn from bar 40 to bar 49. The fog goes only 0.7 of the way to its morning
      // colour, while the sun goes all the way.
      const dawn = rise(t, bar(40), bar(49));
      const fog = V3.lerp([0.2, 0.15, 0.36], [0.62, 0.42, 0.5], dawn * 0.7);
      return {
        sunDir: V3.norm([-0.3, -0.45, 0.85]),
        sunColor: V3.lerp([0.7, 0.75, 1.1], [1.25, 0.85, 0.6], dawn),
        ambTop: [0.42, 0.42, 0.62],
        ambBottom: [0.4, 0.28, 0.36],
        clear: fog,
        fogColor: fog,
        fogNear: 18,
        fogFar: 95,
      };
    },
    draw(tools, stage) {
      const { t, shot } = stage;
      const { meshes, textures, wholeTown } = tools.s;
      tools.sky(t < bar(44) ? meshes.nightSky : meshes.dawnSky, stage);
      // The `sea` shot is left out because its sun needs the road of light, which can be laid only
      // once the water is there.
      if (t >= bar(44) && shot.cam !== 'sea') tools.sunrise(stage, false);
      // Nine units for every second since bar 40. The clouds in `after` use the same speed, so
      // both must change together.
      const way = 9 * (t - bar(40));
      if (shot.cam === 'fall' || shot.cam === 'sea') {
        tools.r.draw(meshes.sea, null, {
          texture: textures.sea,
          uvScroll: [t * 0.02, t * 0.05],
          spec: [0.9, 24],
          rim: 0.5,
        });
        if (shot.cam === 'sea') {
          tools.sunrise(stage, true);
          afloat(tools, stage);
        }
      } else {
        // Three rows of two towns, 84 apart, move back and wrap after 84 units, which puts each
        // row where the next one was. They lie 9 lower, to be seen from above.
        for (let row = -1; row <= 1; row++) {
          for (const x of [-42, 42]) tools.houses(wholeTown, M4.translate(x, -9, row * 84 - (way % 84)));
        }
      }
      if (shot.cam === 'nails' || shot.cam === 'below' || shot.cam === 'break') {
        for (let nail = 0; nail < 7; nail++) {
          // Each nail falls for 1.6 seconds and starts again at the vehicle, 0.37 seconds out of
          // step with the one before. After one second it is 2.45 lower and 1 unit behind.
          const d = (t * 0.8 + nail * 0.37) % 1.6;
          const at = V3.add(M4.point(stage.vehicles[0]!.place, [((nail % 3) - 1) * 1.1, 0, -0.4]), [
            0,
            -4.9 * d * d * 0.5,
            -d,
          ]);
          tools.r.draw(meshes.nail, M4.chain(M4.translate(...at), M4.rotX(t * 9 + nail), M4.rotZ(nail)), {
            spec: [1, 20],
          });
        }
      }
    },
    after(tools, stage) {
      const { t, camera, shot, vehicles, focus } = stage;
      if (t < bar(48)) {
        const hub = M4.point(vehicles[0]!.place, [0, 0.26, -0.25]);
        // Until bar 48 a rope runs from the vehicle to each of the two. Both must then have an
        // entry in `focus`, as the lookup isn't checked.
        for (const id of ['lev', 'teo']) tools.line(hub, focus[id]!.hips, 0.022, [0.75, 0.7, 0.5]);
      }
      if (shot.cam === 'sea') return splash(tools, stage);
      // Fog that flies past.
      const [x, y] = camera.eye as [number, number, number];
      for (let cloud = 0; cloud < 14; cloud++) {
        // A cloud travels from z = 46 to z = -24 and then begins again in front. The differing
        // offsets keep them from wrapping all at once.
        const z = 46 - ((t * 9 + cloud * 7.3) % 70);
        const side = (((cloud * 53) % 17) - 8) * 2.4;
        tools.glow([x * 0.3 + side, y - 6 - (cloud % 4) * 1.6, z], 13, [0.62, 0.56, 0.78], 0.2);
      }
    },
  },

  deep: {
    bloom: 0.6,
    env: ({ t }) => ({
      sunDir: V3.norm([0.15, -1, -0.1]),
      sunColor: [0.55, 0.85, 0.85],
      ambTop: [0.22, 0.42, 0.52],
      ambBottom: [0.1, 0.22, 0.3],
      clear: [0.05, 0.2, 0.3],
      fogColor: [0.05, 0.2, 0.3],
      fogNear: 3,
      fogFar: 25,
      points: [
        { pos: [0, 2.6, -10], color: [2.6, 2, 1], k: 1 + 0.1 * sin(t * 13) },
        { pos: [0, 1, -9], color: [0.5, 0.8, 1.2] },
      ],
    }),
    draw(tools, stage) {
      const { t, beat } = stage;
      const { meshes, textures } = tools.s;
      tools.r.draw(meshes.seabed, null, { texture: textures.sand });
      tools.r.draw(meshes.television, M4.translate(0, 0.05, -10), { rim: 0.5 });
      const step = Math.floor(beat * 4) / 9;
      // Without a feed the television shows the glitch picture, which jumps four times a beat.
      const picture = stage.feed ? { texture: stage.feed } : { texture: textures.glitch, uvScroll: [step, 0] };
      // The picture is a plate of its own just in front of the set, so it moves only if both are
      // moved.
      tools.r.draw(tools.plate, M4.chain(M4.translate(-0.16, 0.85, -9.41), M4.scale(1.42, 1.06, 1)), {
        ...picture,
        tint: [1.05, 1.1, 1.15],
      });
      // `after` repeats this formula for the glow around the lamp; a change to one without the
      // other would part the light from its lamp.
      const swing = 0.2 * sin(t * 0.8);
      tools.r.draw(meshes.lamp, M4.translate(swing, 2.4, -10));
      for (const [x, z, turn] of [
        [-2.6, -8.6, 0.4],
        [3.2, -11, 1.4],
        [-4.4, -4, 2.2],
      ] as const) {
        tools.r.draw(meshes.nail, M4.chain(M4.translate(x, 0.4, z), M4.rotZ(turn), M4.scale(6)), {
          tint: [0.5, 0.45, 0.4],
        });
      }
      for (let layer = 0; layer < 2; layer++) {
        // Each layer climbs 10 units and drops back. Its second copy is drawn 10 higher, so at the
        // drop the lower copy takes the place the upper one had, and no gap appears. The local
        // name hides the imported `rise` inside this loop.
        const rise = ((t * (0.6 + layer * 0.35)) % 10) - layer * 2;
        tools.r.draw(meshes.bubbles, M4.chain(M4.translate(layer * 1.7, rise - 5, layer * 2), M4.rotY(layer * 2)), {
          alpha: 0.7,
          blend: true,
        });
        tools.r.draw(meshes.bubbles, M4.chain(M4.translate(layer * 1.7, rise + 5, layer * 2), M4.rotY(layer * 2)), {
          alpha: 0.7,
          blend: true,
        });
      }
    },
    after(tools, { t }) {
      tools.glow([0.2 * sin(t * 0.8), 2.4, -10], 3.4, [1, 0.8, 0.4], 0.8);
      tools.glow([0, 0.9, -9.2], 4, [0.4, 0.7, 1], 0.28);
      for (let ray = 0; ray < 7; ray++) {
        // Seven shafts of light, 3 apart, drift slowly and slant 2.5 to the left on the way down,
        // all by the same amount, so they seem to come from one source.
        const x = -9 + ray * 3 + sin(t * 0.3 + ray);
        tools.beam(
          [x, 13, -7 + (ray % 3) * 3],
          [x - 2.5, -1, -7 + (ray % 3) * 3],
          6,
          [0.5, 0.9, 0.95],
          0.1 + 0.05 * sin(t * 0.9 + ray * 2),
        );
      }
    },
  },

  climb: {
    bloom: 0.5,
    env: () => ({
      sunDir: V3.norm([-0.5, -0.4, -0.75]),
      sunColor: [0.8, 0.55, 0.44],
      ambTop: [0.42, 0.4, 0.56],
      ambBottom: [0.26, 0.28, 0.4],
      clear: [0.7, 0.45, 0.5],
      fogColor: [0.7, 0.45, 0.5],
      fogNear: 20,
      fogFar: 110,
    }),
    draw(tools, stage) {
      const { t } = stage;
      const { meshes, textures } = tools.s;
      tools.sky(meshes.dawnSky, stage);
      tools.r.draw(meshes.sea, null, {
        texture: textures.sea,
        uvScroll: [t * 0.01, t * 0.02],
        spec: [0.9, 24],
        rim: 0.6,
      });
      // Belongs between the sea and the tower. The road of light ignores depth: before the sea it
      // would be painted over, and after the tower it would shine across it.
      tools.sunrise(stage, true);
      tools.r.draw(meshes.tower);
      // Water runs off them.
      const height = climbHeight(t);
      // Drops fall up to 4.8 units and start again, measured from the climbers' present height, so
      // they go up with them. The remainders scatter them: drop 5 gets 185 % 17 = 15 and so x =
      // 0.7.
      for (let drop = 0; drop < 26; drop++) {
        const fallen = (t * 3.4 + drop * 0.61) % 3;
        const place = M4.translate(
          -0.8 + ((drop * 37) % 17) / 10,
          height + 1 - fallen * 1.6 - (drop % 4),
          0.7 + (drop % 3) * 0.12,
        );
        // The lamp mesh, squeezed thin and tinted blue, serves as the drop.
        tools.r.draw(meshes.lamp, M4.chain(place, M4.scale(0.1, 0.26, 0.1)), { tint: [0.7, 1, 1.6] });
      }
    },
  },

  dawn: {
    bloom: 0.6,
    floor: 10.001,
    env: ({ beat }) => ({
      sunDir: V3.norm([-0.55, -0.38, -0.55]),
      sunColor: [0.86, 0.62, 0.42],
      ambTop: [0.44, 0.42, 0.56],
      ambBottom: [0.42, 0.32, 0.34],
      clear: [1, 0.62, 0.42],
      fogColor: [1, 0.62, 0.42],
      fogNear: 35,
      fogFar: 190,
      points: [{ pos: [0, 13, -3], color: [1.3, 0.7, 0.9], k: 0.5 + 0.5 * cos(2 * PI * beat) }],
    }),
    draw(tools, stage) {
      const { meshes, textures } = tools.s;
      tools.sky(meshes.dawnSky, stage);
      tools.glow(V3.add(stage.camera.eye!, [-40, 16, -150]), 70, [1, 0.7, 0.35], 0.7);
      tools.glow(V3.add(stage.camera.eye!, [-40, 16, -150]), 22, [1, 0.95, 0.8], 1);
      tools.roofs();
      tools.r.draw(meshes.patch, null, { texture: textures.concrete });
      // Lifted a little above the roof at 10, so that the undersides don't lie in the same plane
      // as the ground.
      tools.r.draw(meshes.gear, M4.translate(0, 10.02, 0));
      tools.r.draw(meshes.band, M4.chain(M4.translate(0.5, 13.4, -17), M4.scale(1.7)));
    },
    after(tools, { t, beat }) {
      // Paper snow.
      for (let flake = 0; flake < 40; flake++) {
        // A flake sinks from 15 to 10, the height of the roof, in about 5.6 seconds and then
        // starts again at the top.
        const fallen = (t * 0.9 + flake * 0.29) % 5;
        // Flake 3 gets 141 % 120 = 21, hence x = -6 + 2.1 = -3.9, plus a sway of at most 0.3.
        const x = -6 + ((flake * 47) % 120) / 10 + 0.3 * sin(t * 2 + flake);
        const place = M4.chain(
          M4.translate(x, 15 - fallen, -3 + ((flake * 31) % 80) / 10),
          M4.rotX(t * 4 + flake),
          M4.rotY(flake),
          M4.scale(0.09, 0.06, 1),
        );
        tools.r.draw(tools.plate, place, { tint: spots[flake % 6]! });
      }
      tools.glow([0, 12.2, -3.4], 4, [1, 0.5, 0.7], 0.15 + 0.12 * cos(2 * PI * beat));
    },
  },

  finale: {
    bloom: 0.35,
    floor: 0,
    env: () => studioLight,
    draw(tools, stage) {
      const { meshes } = tools.s;
      drawStudio(tools);
      if (stage.shot.cam === 'model') {
        // The whole town stands on a table.
        const table = M4.translate(0, 0.9, -0.2);
        // The last matrix acts first: the patch is brought down from its height near 10 to about
        // zero, then stretched, then set on the table. Scaling before lowering would leave it in
        // another place.
        tools.r.draw(meshes.patch, M4.chain(table, M4.scale(1.55, 1, 1.2), M4.translate(0, -10.13, 0)), {
          tint: [0.6, 0.45, 0.35],
        });
        // Four enlarged nails are the legs, shifted back by 0.2 like the table top.
        for (const x of [-1.2, 1.2]) {
          for (const z of [-0.9, 0.9])
            tools.r.draw(meshes.nail, M4.chain(M4.translate(x, 0, z - 0.2), M4.scale(5, 4.4, 5)), {
              tint: [0.4, 0.3, 0.25],
            });
        }
        tools.houses(tools.s.wholeTown, M4.chain(table, M4.scale(0.033)));
        tools.r.draw(meshes.band, M4.chain(M4.translate(0, 1.75, -1.2), M4.scale(0.16)), {
          tint: V3.mul([1, 1, 1], neon(stage.t)),
        });
      }
      if (stage.shot.cam === 'all') tools.r.draw(meshes.band, M4.chain(M4.translate(0, 2.75, -3.6), M4.scale(0.62)));
      if (stage.shot.cam === 'slate') {
        // Starts 0.7 seconds after bar 78 and is full a quarter of a second later. While the size
        // is still zero nothing is drawn, which avoids a matrix that squashes the mesh to a point.
        const size = ease(clamp((stage.t - bar(78) - 0.7) * 4));
        if (size > 0) tools.r.draw(meshes.end, M4.chain(M4.translate(0, 0.28, 2.1), M4.scale(0.42 * size)));
      }
    },
    after: lampGlows,
  },
};

/** The inside of the van, open at the front for the camera. */
function cabin(tools: SetTools): void {
  tools.r.draw(tools.s.meshes.dash);
  // Passes the colour both as tint and as an opaque flat colour, so the walls are plain panels
  // without a texture.
  const wall = (place: Matrix, tint: readonly number[]) =>
    tools.r.draw(tools.plate, place, { tint, flat: [...tint, 1] });
  // The plate stands upright by itself; a quarter turn about x lays it flat as ceiling or floor.
  wall(M4.chain(M4.translate(0, 2.05, 0), M4.rotX(PI / 2), M4.scale(2.3, 4, 1)), [0.06, 0.06, 0.09]);
  wall(M4.chain(M4.translate(0, 0.2, 0), M4.rotX(PI / 2), M4.scale(2.3, 4, 1)), [0.04, 0.04, 0.06]);
  // Both sides are built from the same numbers with x mirrored: a low panel along the whole length
  // and three posts that leave the windows open.
  for (const side of [-1, 1]) {
    wall(M4.chain(M4.translate(1.12 * side, 0.65, 0), M4.rotY(PI / 2), M4.scale(4, 0.95, 1)), [0.08, 0.08, 0.11]);
    for (const z of [-1.9, -0.35, 1.2])
      wall(M4.chain(M4.translate(1.1 * side, 1.6, z), M4.rotY(PI / 2), M4.scale(0.14, 1, 1)), [0.05, 0.05, 0.07]);
  }
  for (const [x, z] of [
    [-0.45, 0.12],
    [0.45, 0.12],
    [0.05, -1.05],
  ] as const) {
    // The sign of z decides the width: the two in front are 0.6 wide, the one at the back 1.9.
    wall(M4.chain(M4.translate(x, 1.05, z), M4.scale(z < 0 ? 1.9 : 0.6, 0.95, 1)), [0.16, 0.1, 0.09]);
  }
}

/** When they meet the water, in seconds since. */
const sinceSplash = (t: number) => t - bar(49) - 0.35;

/** What comes up again: the camcorder, which still films, and later the sail. */
function afloat(tools: SetTools, { t }: Stage): void {
  const { meshes } = tools.s;
  const d = sinceSplash(t);
  // Nothing floats during the first 0.7 seconds after the splash, while the water is still rising.
  if (d < 0.7) return;
  const up = ease((d - 0.7) / 0.5);
  // Besides the steady rocking, a second part lifts it by up to 0.0625 midway through surfacing
  // and is zero as it starts.
  const bob = 0.05 * sin(t * 3.1) + 0.25 * up * (1 - up);
  const place = M4.chain(
    M4.translate(2.05, lerp(-0.5, 0.05, up) + bob, 2.5),
    M4.rotY(0.75 + 0.2 * sin(t)),
    M4.rotX(-0.5 + 0.2 * sin(t * 2.3)),
    M4.rotZ(0.25 * sin(t * 1.7)),
    M4.scale(2.6),
  );
  tools.r.draw(meshes.camcorder, place, { spec: [0.8, 20], rim: 0.4 });
  // The red light is on for 0.3 seconds of every half second. Its place goes through the
  // camcorder's matrix, so it rocks along with it.
  if ((t * 2) % 1 < 0.6) tools.glow(M4.point(place, [0.03, 0.07, 0.1]), 0.3, [1, 0.2, 0.12], 0.9);
}

function splash(tools: SetTools, { t }: Stage): void {
  const d = sinceSplash(t);
  if (d < 0) return;
  const { textures } = tools.s;
  // Lays the rings flat, barely above the water. The size also serves as the angle, so they turn
  // as they widen and two sets of rings don't look alike.
  const rings = (size: number, alpha: number) =>
    tools.r.draw(tools.plate, M4.chain(M4.translate(0, 0.02, 0), M4.rotX(-PI / 2), M4.rotZ(size), M4.scale(size)), {
      texture: textures.rings,
      blend: true,
      alpha,
    });
  // The power of 0.7 makes the rings spread quickly at first and then slow down. They have faded
  // out 3 seconds after the splash; `max` keeps the strength from going negative.
  rings(1.8 + 5 * d ** 0.7, max(0, 0.9 - d * 0.3));
  if (d > 0.5) rings(0.8 + 4 * (d - 0.5) ** 0.7, max(0, 0.8 - (d - 0.5) * 0.35));
  // Sheets of water, one behind the other: each rises fast, hangs, and falls back.
  for (const [late, height, x, z] of [
    [0, 4.6, 0, 0],
    [0.1, 3.6, -0.7, 0.3],
    [0.16, 3.2, 0.8, 0.4],
    [0.55, 2, 0.1, 0.5],
  ] as const) {
    const since = d - late;
    // A thrown path: it peaks at about 0.97 after 0.74 seconds and is back at zero after 1.49. The
    // first sheet, with height 4.6, thus reaches about 4.4.
    const rise = since * 2.6 - since * since * 1.75;
    // Skips a sheet that hasn't started yet or has already fallen back, which would otherwise get
    // a negative height.
    if (since < 0 || rise <= 0) continue;
    const size = height * rise;
    // The centre rises by half the height, so the lower edge stays just below the surface while
    // the top shoots up. The width goes on growing even as the sheet falls.
    tools.r.draw(tools.plate, tools.facing([x, size / 2 - 0.05, z], height * (0.75 + since * 0.7), size), {
      texture: textures.spray,
      blend: true,
      alpha: min(1, 1.5 - since * 0.85),
      tint: [1, 0.93, 0.92],
      noFog: true,
    });
  }
}

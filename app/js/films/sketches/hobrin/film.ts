/*
 * Turns a moment in time into one picture of a spoken sketch. The meshes, textures and people are
 * built once into a studio that the draw functions share. For each render, `stage(time)` tells who
 * is where, then `draw3D` puts down the hall, the people, the air and the blur, and the caption is
 * laid over the result. Motion in these functions is worked out from the time, not stored between
 * frames; the hand meshes are what the studio gathers as it goes. Shot 10 has its own lighting,
 * the hole in the ceiling and the beam below it.
 */
import { FilmFrame, lerp, rise, within } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { type Pose, solve } from '#kits/films/rig.ts';
import { linesOf, mouthOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import { type Batches, KeyedPicture, TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { facing } from '#lib/gpu/camera.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, DrawOptions, Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { ART, captionDrawer } from './art.ts';
import {
  bardHand,
  bardLook,
  bossLook,
  buildBlanket,
  buildCollar,
  buildCords,
  buildCowl,
  buildCurls,
  buildHand,
  buildHood,
  buildLute,
  buildStache,
  buildSword,
  buildTabardChest,
  buildTabardSkirt,
  type GripName,
  knightLook,
} from './cast.ts';
import { buildArmour, buildHall, buildHole, HALL, holeAt, KNIGHT_AT } from './hall.ts';
import { duration, speech } from './script.ts';
import { armourAt, type Boss, type Posed, type Stage, stage, under } from './stage.ts';

/**
 * The first two points sit in front of the two windows in the hall, the last two by the
 * candlesticks at x = 3.2 and -3.2, so moving either there means moving its light here. `sunDir`
 * also gives the direction of the shadows on the floor.
 */
const lit: Lighting = {
  sunDir: V3.norm([0.15, -0.62, -0.9]),
  sunColor: [0.78, 0.66, 0.55],
  ambTop: [0.42, 0.34, 0.36],
  ambBottom: [0.3, 0.2, 0.18],
  fogColor: [0.16, 0.06, 0.07],
  fogNear: 6,
  fogFar: 20,
  clear: [0.07, 0.02, 0.03],
  points: [
    { pos: [-2.35, 2.1, 1.6], color: [1.5, 0.95, 0.42], fall: 0.5, radius: 5 },
    { pos: [2.95, 2.1, 1.6], color: [1.2, 0.75, 0.35], fall: 0.6, radius: 5 },
    { pos: [3.2, 1.7, 2.4], color: [0.9, 0.55, 0.22], fall: 0.9, radius: 4 },
    { pos: [-3.2, 1.7, 2.4], color: [0.9, 0.55, 0.22], fall: 0.9, radius: 4 },
  ],
};
/** Light comes from above now. */
const opened: Lighting = {
  ...lit,
  points: [{ pos: [0, 3.9, 3.7], color: [1.15, 1, 0.72], fall: 0.16, radius: 8 }, ...lit.points!],
};

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  // The caption is placed in these 960 by 540 units, with 480 as its middle, so a new size has to
  // be carried over there.
  const frame = new FilmFrame(r, { width: 960, height: 540 });
  const T = new TextureTable(r, ART);
  const fx = new Effects(r);
  const [hall, hole] = [buildHall(), buildHole()];
  const armour = { stands: buildArmour('stands'), suffers: buildArmour('suffers'), gone: buildArmour('gone') };
  const knight = new Person(r, knightLook);
  const bard = new Person(r, bardLook);
  const boss = new Person(r, bossLook);
  const caption = new KeyedPicture(r, 960, 260);
  // One unit wide and centred on its origin, so the width and height handed to `facing` are the
  // size it ends up with.
  const square = r.build((b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 1]));
  const M = {
    hood: r.build(buildHood),
    cowl: r.build(buildCowl),
    stache: r.build(buildStache),
    chest: r.build(buildTabardChest),
    skirt: r.build(buildTabardSkirt),
    sword: r.build(buildSword),
    curls: r.build(buildCurls),
    collar: r.build(buildCollar),
    cords: r.build(buildCords),
    lute: r.build(buildLute),
    blanket: r.build(buildBlanket),
  };
  // Starts empty and is filled by `hand` the first time a grip is needed.
  const hands = new Map<string, Mesh>();
  return { r, frame, T, fx, hall, hole, armour, knight, bard, boss, caption, square, M, hands };
}
type Studio = ReturnType<typeof furnish>;

/**
 * Builds a hand once for each side, grip and skin, and gives the same mesh back afterwards. The
 * cuff is not part of the key, so a skin colour has to come with one cuff colour, as it does for
 * the knight and for the bard. The side becomes 1 or -1, which lets one builder make both hands.
 */
function hand(studio: Studio, side: 'L' | 'R', grip: GripName, skin: number, cuff: number) {
  const { hands, r } = studio;
  const key = `${side} ${grip} ${skin}`;
  const mesh = hands.get(key) ?? r.build((b) => buildHand(b, side === 'L' ? 1 : -1, grip, skin, cuff));
  hands.set(key, mesh);
  return mesh;
}

const set = (studio: Studio, batches: Batches) => batches.draw(studio.r, studio.T);

function drawHands(studio: Studio, { m, grips }: Posed, skin: number, cuff: number, options?: DrawOptions): void {
  const { r } = studio;
  // The scale is the inner factor, so a hand grows by 8 percent about its own origin and stays at
  // its wrist.
  for (const side of ['L', 'R'] as const)
    r.draw(hand(studio, side, grips[side], skin, cuff), M4.mul(m[`hand${side}`], M4.scale(1.08)), options ?? {});
}

/**
 * Draws the body first, then the hands, then the clothes, each hung on the joint it moves with.
 * `options` is passed on to all of them, so a shadow pass covers the whole figure and not just the
 * body.
 */
function drawKnight(studio: Studio, posed: Posed, options?: DrawOptions): void {
  const { T, knight, M, r } = studio;
  const { m, acting } = posed;
  knight.draw(m, acting, options);
  drawHands(studio, posed, 0x9aa0ac, 0xc8ccd4, options);
  // This frame depends on how far the mouth is open, so the hood and the moustache are placed anew
  // as he talks.
  const head = knight.headFrame(m, acting.open);
  const dress: readonly (readonly [Mesh, Float32Array, DrawOptions])[] = [
    [M.hood, head, { texture: T.get('mail'), spec: [0.4, 18] }],
    [M.stache, head, { texture: T.get('moustache') }],
    [M.cowl, m.chest, { texture: T.get('mail'), spec: [0.4, 18] }],
    [M.chest, m.chest, { texture: T.get('tabard') }],
    [M.skirt, m.pelvis, { texture: T.get('tabard') }],
    [M.sword, m.pelvis, {}],
  ];
  // The caller's options are spread last, so they win over a garment's own; without any, the
  // garment's own stand.
  for (const [mesh, place, own] of dress) r.draw(mesh, place, { ...own, ...options });
}

function drawBard(studio: Studio, posed: Posed, options?: DrawOptions, hasLute = true): void {
  const { T, bard, M, r } = studio;
  const { m, acting } = posed;
  bard.draw(m, acting, options);
  drawHands(studio, posed, bardHand, 0xf2ece0, options);
  // Hung from the chest, about a quarter of a unit in front of it and tilted by 0.36 radians, some
  // 21 degrees, so the lute follows when he leans.
  const held = M4.chain(m.chest, M4.translate(-0.02, -0.01, 0.255), M4.rotZ(0.36), M4.rotY(0.12));
  const dress: readonly (readonly [Mesh, Float32Array, DrawOptions])[] = [
    [M.curls, bard.headFrame(m, acting.open), { texture: T.get('curls'), rim: 0.3 }],
    [M.collar, m.chest, { texture: T.get('linen') }],
    [M.cords, m.chest, {}],
    ...(hasLute ? [[M.lute, held, { spec: [0.25, 16] }] as const] : []),
  ];
  for (const [mesh, place, own] of dress) r.draw(mesh, place, { ...own, ...options });
}

/** He lands as he slept: sitting, wrapped up, in slippers. */
function drawBoss(studio: Studio, { drop, isFalling }: Boss, t: number): void {
  const { T, boss, M, r } = studio;
  // While he falls he is over the knight, at about x = -1.05 and z = 3.3. Afterwards he sits at x
  // = 0 and z = 3.2, straight below `holeAt`.
  const [x, z] = isFalling ? [KNIGHT_AT[0] + 0.1, KNIGHT_AT[2] - 0.1] : [0, 3.2];
  const size = boss.size;
  const voice = mouthOf(speech, 'boss', t);
  const speaks = within(t, 23.45, 26, 0.3);
  const dozes = rise(t, 27.2, 28.4);
  // `drop` is the height that the whole figure shares. In the fall the hips are 0.85 above it and
  // the feet 0.16, so the legs hang down; seated, the hips are at 0.36 and the feet at 0.2 but 1.6
  // further forward, so the legs lie stretched out.
  const y = isFalling ? drop + 0.85 : drop + 0.36;
  // `speaks` and `dozes` act as weights here: speaking lifts the head and brings the right hand
  // up, dozing lets the head sink and fades out its slow turning.
  const pose: Pose = {
    p: [x, y, z],
    yaw: 0,
    sp: [0.05 + 0.02 * Math.sin(t * 1.6), 0, 0.03 * Math.sin(t * 0.8)],
    nk: [0.1 - 0.12 * speaks + 0.16 * dozes, 0.12 * Math.sin(t * 0.9) * (1 - dozes), 0.14 * dozes],
    hR: V3.lerp([-0.3, 0.06, 0.3], [-0.62, 0.92, 0.5], speaks),
    hL: [0.3, 0.06, 0.3],
    eR: [-1, -0.4, 0],
    fLw: isFalling ? [x + 0.24, drop + 0.16, z + 0.2] : [x + 0.26, drop + 0.2, z + 1.6],
    fRw: isFalling ? [x - 0.24, drop + 0.16, z + 0.2] : [x - 0.26, drop + 0.2, z + 1.6],
    kL: isFalling ? [1, 0, 0.4] : [0.1, 1, 0],
    kR: isFalling ? [-1, 0, 0.4] : [-0.1, 1, 0],
  };
  const m = solve(pose, size);
  // The lids take whichever is greater: the resting value, 0.5 before 23.5 and 0.3 after, or
  // `dozes`. He therefore closes his eyes from where they are, without opening them first.
  boss.draw(m, {
    mood: speaks > 0.5 ? 'determined' : 'tired',
    open: voice.open,
    wide: voice.wide,
    lids: Math.max(dozes, t < 23.5 ? 0.5 : 0.3),
    grips: { R: speaks > 0.3 ? 'point' : 'relax', L: 'relax' },
  });
  // The blanket wobbles from 22.88 on and settles: at that moment it is 1.05 wide and 0.95 high, a
  // quarter of a second later about 1.01 wide. The height is 2 minus the width, so one grows as
  // the other shrinks. `Math.max` stops the exponential from growing without bound at earlier
  // times.
  const sways = 1 + 0.05 * Math.exp(-Math.max(0, t - 22.88) * 6) * Math.cos((t - 22.88) * 26);
  const place = M4.chain(M4.translate(x, drop + (isFalling ? 0.2 : 0), z), M4.scale(sways, 2 - sways, sways));
  r.draw(M.blanket, place, { texture: T.get('blanket'), rim: 0.2, backDark: true });
}

function drawPeople(studio: Studio, now: Stage): void {
  const { r } = studio;
  const { knight: he, bard: other, t, boss: lord } = now;
  // One function for both passes, so the shadows come from the same poses as the figures
  // themselves.
  const all = (options?: DrawOptions) => {
    if (he) drawKnight(studio, he, options);
    if (other) drawBard(studio, other, options);
  };
  // The shadow plane lies 0.006 above the floor at height 0, which keeps the two from fighting for
  // the same depth. The boss is not in `all` and throws no shadow here.
  throwShadows(r, floorAt(0.006), { dir: lit.sunDir! }, all, 0.4);
  all();
  if (!lord) return;
  drawBoss(studio, lord, t);
  const [singer, critic] = [under('bard', t), under('knight', t)];
  // Those who lie beneath him are drawn once he has landed, and the bard is then without his lute.
  if (lord.isFalling) return;
  if (singer) drawBard(studio, singer, undefined, false);
  if (critic) drawKnight(studio, critic);
}

function drawAir(studio: Studio, { t, dust, aura, beat, shot }: Stage, lens: Camera): void {
  const { T, fx, square, r } = studio;
  if (aura) {
    const { at, size, turn, colour, strength } = aura;
    // `size` is half the width, hence the doubling. A beat of 1 makes it 5 percent larger.
    const wide = size * 2 * (1 + 0.05 * beat);
    r.draw(square, facing(lens, at, wide, wide, turn), {
      texture: T.get('rays'),
      tint: colour,
      additive: true,
      noFog: true,
      alpha: strength,
    });
  }
  // Sprites, dust and debris are gathered between `begin` and `draw`; `drawBeam` adds its motes
  // too, so it has to run before `fx.draw`.
  fx.begin(lens, t);
  if (dust.crumbs > 0) {
    for (let grain = 0; grain < 26; grain++) {
      // Each grain starts over after 1 / 0.72, about 1.4 seconds, and its number shifts it within
      // that cycle. The height goes by the square of `life`, so it falls faster and faster:
      // halfway through its time it has covered a quarter of the way, from 2.7 to 2.25.
      const life = (t * 0.72 + grain * 0.377) % 1;
      const x = lens.at![0]! + Math.sin(grain * 7.3) * 0.9;
      const place = [x, lerp(2.7, 0.9, life * life), 3.1 + 0.8 * Math.sin(grain * 3.7)];
      fx.sprites.square(place, 0.018 + 0.012 * (grain % 3), {
        part: [0.02, 0.52, 0.23, 0.73],
        colour: [0.8, 0.7, 0.58],
        alpha: dust.crumbs,
      });
    }
  }
  if (dust.landed !== undefined) {
    // Eleven puffs in an oval around the landing place, each 0.01 seconds after the one before.
    for (let puff = 0; puff < 11; puff++) {
      const angle = (puff / 11) * 2 * Math.PI;
      fx.dust(
        [Math.sin(angle) * 1.35, 0.12, 3.2 + Math.cos(angle) * 1.2],
        dust.landed + 0.01 * puff,
        1.15,
        [0.62, 0.52, 0.46],
      );
    }
    fx.debris([0, 2.9, 3.2], dust.landed - 0.1, { count: 26, speed: 2.4, floor: 0.02, size: 0.1, seed: 4 });
  }
  if (shot === 10) drawBeam(studio, lens, t);
  fx.draw();
}

/** Light and dust from the floor above. */
function drawBeam(studio: Studio, lens: Camera, t: number): void {
  const { T, fx, square, r } = studio;
  // Both the motes and the rays are scaled by this, so they come in together.
  const glow = rise(t, 22.9, 24);
  for (let mote = 0; mote < 22; mote++) {
    // A mote takes 1 / 0.09, about 11 seconds, from the ceiling to the floor, then begins again at
    // the top. Steps of 0.618 spread the motes over that way.
    const life = (t * 0.09 + mote * 0.618) % 1;
    const place = [
      holeAt[0] + Math.sin(mote * 4.1 + t * 0.2) * 1,
      HALL.high * (1 - life),
      holeAt[2] + 0.6 * Math.cos(mote * 2.7),
    ];
    fx.sprites.square(place, 0.022, {
      part: [0.02, 0.52, 0.23, 0.73],
      colour: [1, 0.88, 0.6],
      alpha: 0.5 * glow,
      adds: true,
    });
  }
  r.draw(square, facing(lens, [0, 2.9, 2.2], 3.4, 4.4), {
    texture: T.get('rays'),
    tint: [0.8, 0.66, 0.42],
    additive: true,
    noFog: true,
    alpha: 0.2 * glow,
  });
}

function drawCaption(studio: Studio, { caption: now }: Stage): void {
  const { frame, caption } = studio;
  if (!now) return;
  const lines = now.text.split('|');
  // The number of lines and their size follow from the text alone, which is why the text is enough
  // as a key.
  const picture = caption.show(now.text, captionDrawer(lines, lines.length > 1 ? 84 : 104, 100));
  // The caption comes in large and settles: 1.35 at `k` = 0, about 1.09 at 0.5, and 1 at the end.
  // It is fully opaque from a third of the way.
  const scale = 1 + 0.35 * (1 - now.k) ** 2;
  // Three quarters of the 960 by 260 picture, so the letters keep their proportions.
  const [w, h] = [720 * scale, 195 * scale];
  frame.overlay();
  frame.rect(480 - w / 2, 100 - h / 2 + 8, w, h, { texture: picture, blend: true, alpha: clamp(now.k * 3) });
}

/** The picture without its words. */
function draw3D(studio: Studio, now: Stage): void {
  const { frame, hall, hole, armour } = studio;
  const { camera, boss: lord, shot, t, beat } = now;
  const pulse = 1 + 0.03 * beat;
  const lens: Camera = {
    ...camera,
    near: 0.05,
    far: 40,
    grade: [1.06 * pulse, 1 * pulse, 0.94 * pulse, 0],
    fx: { vignette: 0.34, grain: 0.02, time: t },
  };
  frame.begin(shot === 10 ? opened : lit, lens);
  set(studio, hall);
  if (shot === 10) set(studio, hole);
  set(studio, armour[armourAt(shot)]);
  drawPeople(studio, now);
  // The air comes after everything solid, because its rays and sprites blend with what is already
  // there.
  drawAir(studio, now, lens);
  // The taps lie on one vertical line, so the picture smears the way he falls. Below 0.02 the pass
  // is skipped; in the fall the fixed blur that follows is added on top.
  if (lord && lord.blur > 0.02)
    frame.blur(3.4 * lord.blur, {
      taps: [
        [0, 0],
        [0, 1],
        [0, -1],
        [0, 0.5],
        [0, -0.5],
      ],
    });
  if (lord?.isFalling)
    frame.blur(0.5, {
      taps: [
        [0, 0],
        [0, 0.8],
        [0, -0.8],
      ],
    });
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  aspect: 16 / 9,
  create(r) {
    const studio = furnish(r);
    const { frame, T } = studio;
    return {
      // Draws a few moments from across the film ahead of time, so that hands with the grips seen
      // there are already built. It yields the share that is done, from 1/8 to 1. Captions are
      // left out.
      *warm() {
        T.warm();
        const times = [1, 3.5, 9, 12, 14.8, 22.7, 24, 29];
        for (const [at, t] of times.entries()) {
          draw3D(studio, stage(t));
          yield (at + 1) / times.length;
        }
      },
      render(time) {
        const now = stage(time);
        frame.clear();
        draw3D(studio, now);
        drawCaption(studio, now);
        // 1 is fully faded. It goes from 1 to 0 in the first 0.15 seconds and back up near the
        // end, reaching 1 some 0.05 seconds before `duration`.
        const fade = Math.max(1 - rise(now.t, 0, 0.15), rise(now.t, duration - 0.3, duration - 0.05));
        return { polys: frame.polys, shot: { scene: now.who ?? 'boss', cam: String(now.shot) }, fade };
      },
    };
  },
};

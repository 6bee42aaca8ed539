/*
 * Paints the arena's creatures and flying things from shapes drawn through a FigureKit. creature
 * looks up a painter by name, runs it for seven frames and wraps each canvas in a Sprite with its
 * offset; shot does this once for a projectile and returns the bare canvas. Both go through a
 * Pictures store under a string key. A painter gets no frame number, just a swing between -1 and
 * 1, a strike flag and a team. Later shapes lie over earlier ones, so the order of calls within a
 * painter matters.
 */
import { Pictures } from '#kits/games/pictures.ts';
import { TEAM } from './gfx.ts';
import { type FigureKit, head, ik, leg, picture } from './kit.ts';
import type { Sprite } from './looks.ts';

/**
 * The swing is the sine of the walking cycle and is 0 in the striking frame. Painters whose
 * colours do not depend on the team simply leave out that parameter.
 */
type Painter = (k: FigureKit, wave: number, isStriking: boolean, team: number) => void;

/**
 * Both feet follow the same wave with opposite signs. At wave 0.87 the foot of side 1 is at x 3.6
 * and lifted 1.04, while the other is at -3.6 on the ground. Y grows downward, hence the negative
 * hip and lift.
 */
const legs = (k: FigureKit, wave: number, colour: string, boot: string, hip = -7) => {
  for (const side of [-1, 1]) {
    const x = side * wave * 3;
    const lift = Math.max(0, side * wave) * 1.2;
    // Two bones of 3.9 reach 7.8, a little more than the default hip height of 7, which leaves
    // slack for a bent knee.
    const [kx, ky] = ik(side * 1.2, hip, x + side, -lift, 3.9, 3.9, 1);
    leg(
      k,
      { hx: side * 1.2, hy: hip, kx, ky, fx: x + side, fy: -lift },
      { thigh: colour, r0: 1.5, r1: 1.2, boot, far: side < 0 },
    );
  }
};
/**
 * The body that melee and caster share. It calls paint last, so the gear lies over body and head,
 * and hands it 0 or 1 rather than a boolean so that offsets can be multiplied by it.
 */
const fan = (k: FigureKit, team: number, wave: number, isStriking: boolean, paint: (arm: number) => void) => {
  // The team must have an entry in TEAM, since taking colours out of undefined throws. The
  // painters below that read TEAM depend on the same.
  const { main, dark, light } = TEAM[team]!;
  legs(k, wave, dark, '#3a2a2a');
  k.ell(0, -10, 4, 4.8, main, { sh: 0.6 });
  k.line(-2.5, -8, 3, -8, light, 0.8);
  head(k, 0.6, -17.4, 4.2, '#f0c8a0', { jaw: 0.2 });
  k.dot(2.4, -17.4, 0.6, '#201418');
  k.dot(0.2, -17.4, 0.5, '#201418');
  paint(isStriking ? 1 : 0);
};

/** Whoever is no champion. The ground lies at (30, 56) of a field of 68 by 64. */
const painters: Readonly<Record<string, Painter>> = {
  melee(k, wave, isStriking, team) {
    const { main, light } = TEAM[team]!;
    fan(k, team, wave, isStriking, (arm) => {
      k.poly([-4, -20, -3.2, -23.4, 4.6, -23.4, 5.2, -20], main, { sh: 0.3 });
      k.circ(0.6, -24, 1.3, light, { sh: 0.2 });
      // The blow moves the grip from x 4 to 6.5 and turns the tool from 0.2 to 1.2 radians. Shapes
      // inside the callback are placed from the grip, so shaft and blade turn together.
      k.at(4 + arm * 2.5, -10, arm ? 1.2 : 0.2, () => {
        k.seg(0, 3, 0, -11, 0.5, 0.5, '#8a5a34');
        k.poly([0, -11, 7, -9, 0, -6], light, { sh: 0.2 });
      });
      // The hand repeats the grip's x and comes after the tool, so it closes over the shaft;
      // change both offsets together.
      k.circ(4 + arm * 2.5, -9.6, 1.3, '#f0c8a0', { sh: 0.2 });
    });
  },
  caster(k, wave, isStriking, team) {
    const { dark, light } = TEAM[team]!;
    fan(k, team, wave, isStriking, (arm) => {
      k.ell(-0.4, -20.6, 5, 1.8, dark, { rot: -0.15, sh: 0.3 });
      k.poly([2, -12, 2.6, -7, 8, -8, 7.4, -13], '#fff8e0', { sh: 0.3 });
      k.line(3.4, -10, 6.8, -10.8, '#8090b0', 0.5);
      k.at(6 + arm * 2, -12 - arm * 2, 0.6, () => k.seg(0, 2, 0, -5, 0.5, 0.3, light));
      if (arm) k.glow(9, -14, 3, light, 0.7);
    });
  },
  siege(k, wave, isStriking, team) {
    const { main, dark, light } = TEAM[team]!;
    k.poly([-13, -4, -12, -20, 11, -20, 12, -4], main, { sh: 0.9 });
    k.poly([-14, -20, -9, -26, 9, -26, 13, -20], dark, { sh: 0.5 });
    k.ell(1, -12.5, 5.2, 5.8, light, { sh: 0.3 });
    k.ell(1, -12.5, 3.8, 4.5, '#d8f4ff', { flat: true });
    for (let each = 0; each < 5; each++) k.dot(-9 + each * 4.6, -22.4, 0.9, isStriking ? '#ffffff' : '#ffe070');
    for (const x of [-7.5, 7.5]) {
      k.circ(x, -3.6, 3.6, '#5a3c28', { sh: 0.4 });
      // One spoke through the hub: its ends lie 3 units from the centre on opposite sides, with
      // wave taken as an angle in radians. At wave 0 it is level.
      k.line(
        x - Math.cos(wave) * 3,
        -3.6 - Math.sin(wave) * 3,
        x + Math.cos(wave) * 3,
        -3.6 + Math.sin(wave) * 3,
        '#c8a070',
        0.7,
      );
    }
    k.seg(9, -14, 17, -16, 1.6, 2, '#70788a');
    if (isStriking) k.glow(19, -16, 6, '#fff0a0', 0.9);
  },
  super(k, wave, isStriking, team) {
    const { main, dark, light } = TEAM[team]!;
    // The trunk sits higher than the one in fan, so the hip goes up to -9 as well.
    legs(k, wave, dark, '#2a2020', -9);
    k.ell(0, -15, 7.4, 8, main, { sh: 1 });
    k.poly([-5, -21, 4, -9, 6.4, -11, -2, -22], light, { sh: 0.2 });
    head(k, 1, -25.6, 5.2, '#e8b890', { jaw: 0.8 });
    k.dot(3.4, -26, 0.7, '#201418');
    k.dot(0.6, -26, 0.6, '#201418');
    k.line(1, -23, 4, -23.4, '#803028', 0.6);
    k.poly([-4.6, -29, -5.6, -34, -2, -31.4, 1, -35, 4, -31.4, 7, -34, 6, -29], light, { sh: 0.3 });
    k.at(8 + (isStriking ? 2 : 0), -15, isStriking ? 1.2 : 0.3, () => {
      k.seg(0, 4, 0, -9, 0.8, 0.8, '#6a4a30');
      k.ell(0, -13, 4.4, 5.2, light, { sh: 0.5 });
    });
  },
  // ── Who lives between the lanes ──
  bluing(k, wave, isStriking) {
    for (const side of [-1, 1]) k.ell(side * 6, -3, 4.4, 3, '#2848a0', { sh: 0.5 });
    k.ell(0, -16 + wave * 0.4, 12.5, 14, '#4880e8', { sh: 1.4 });
    k.ell(3, -12, 7, 7, '#80b0ff', { flat: true });
    k.poly([-5, -28, -4, -35, 6, -35, 7, -28], '#f4f4ff', { sh: 0.5 });
    for (const x of [1, 7]) {
      k.circ(x, -21, 2.1, '#ffffff', { flat: true });
      k.dot(x + 0.7, -21, 1, '#101838');
    }
    k.ell(5, -14.6, 2.6, isStriking ? 2.6 : 1, '#18285a', { flat: true });
    k.at(11, -15, isStriking ? 1 : 0.2, () => k.seg(0, 0, 0, -11, 2.2, 3.4, '#3868c8'));
    k.glow(0, -16, 17, '#5090ff', 0.3);
  },
  lipstick(k, wave, isStriking) {
    k.poly([-8, 0, -8.5, -16, 9, -16, 8.5, 0], '#e8b840', { sh: 1 });
    k.line(-8, -13, 8.6, -13, '#a87820', 0.9);
    k.path(
      (pen) => {
        pen.moveTo(-6.4, -16);
        // The wave moves just this left shoulder of the stick, by less than half a unit; the right
        // edge at -26 stays.
        pen.lineTo(-6.4, -30 + wave * 0.5);
        pen.quadraticCurveTo(1, -37, 7, -26);
        pen.lineTo(7, -16);
        pen.closePath();
      },
      '#e02848',
      { sh: 1.2 },
    );
    for (const x of [0, 5]) {
      k.ell(x, -23, 1.5, 2, '#ffffff', { flat: true });
      k.dot(x + 0.5, -22.8, 0.8, '#300818');
    }
    k.ell(3, -18.4, 2.4, isStriking ? 1.6 : 0.7, '#ffffff', { flat: true });
    k.at(9, -9, isStriking ? 1.2 : 0.4, () => k.seg(0, 0, 0, -9, 1.6, 2.4, '#c89020'));
    k.glow(0, -24, 13, '#ff4060', 0.35);
  },
  moth(k, wave, isStriking) {
    // The upright radius of both wings. With wave between -1 and 1 it stays between 1 and 7; a
    // larger factor needs a larger base, or the radius could drop to 0 or below.
    const flap = 4 + wave * 3;
    k.ell(-7, -18, 7.5, flap, '#c8b090', { rot: 0.5, sh: 0.5 });
    k.ell(6, -19, 7.5, flap, '#e0ccb0', { rot: -0.5, sh: 0.5 });
    k.dot(-7.5, -18, 1.4, '#805c40');
    k.dot(6.5, -19, 1.4, '#805c40');
    k.ell(0, -15, 3, 6.4, '#8a6a4c', { rot: 0.3, sh: 0.6 });
    k.circ(2, -21, 2.8, '#a88460', { sh: 0.4 });
    k.dot(3.2, -21.4, 0.8, isStriking ? '#ff4030' : '#201008');
    k.line(2, -23, 0, -27, '#6a4c34', 0.5);
    k.line(3, -23, 5, -27, '#6a4c34', 0.5);
  },
  hanger(k, wave, isStriking) {
    const tilt = wave * 0.1 + (isStriking ? 0.4 : 0);
    // Everything is drawn inside this turned frame, so hook, wood and cloth swing as one around a
    // point 4 above the ground.
    k.at(0, -4, tilt, () => {
      k.poly([0, -24, 14, -14, 12.4, -12, 0, -20.4, -12.4, -12, -14, -14], '#c88848', { sh: 0.5 });
      k.line(-12, -12.6, 12, -12.6, '#8a5428', 1.4);
      k.path(
        (pen) => {
          pen.arc(0, -28, 3.4, Math.PI * 0.5, Math.PI * 2);
          // The inner edge runs backwards, from the end of the outer arc to its start, which
          // leaves a three-quarter ring 1.2 thick. Without the last argument it would sweep the
          // missing quarter instead.
          pen.arc(0, -28, 2.2, Math.PI * 2, Math.PI * 0.5, true);
          pen.closePath();
        },
        '#b8c0cc',
        { sh: 0.3 },
      );
      k.path(
        (pen) => {
          pen.moveTo(-9, -12);
          pen.lineTo(9, -12);
          pen.quadraticCurveTo(10, -4, 7 - wave, 2);
          pen.quadraticCurveTo(0, 4, -7 - wave, 1);
          pen.closePath();
        },
        '#6a48a0',
        { sh: 0.8 },
      );
      for (const x of [1, 5]) k.dot(x, -8, 1, '#ffe060');
    });
  },
  trunk(k, wave, isStriking) {
    const open = isStriking ? 0.5 : 0.1 + wave * 0.04;
    for (const x of [-7, 7]) k.ell(x, -1.6, 3, 2, '#3a2418', { sh: 0.3 });
    k.poly([-13, -2, -13, -14, 13, -14, 13, -2], '#a06838', { sh: 1 });
    for (const x of [-8, 8]) k.poly([x - 1.2, -2, x - 1.2, -14, x + 1.2, -14, x + 1.2, -2], '#e0b050', { flat: true });
    // The lid hangs on the top left corner of the box, so its shapes start at x 0 and end at 26,
    // the width of the box. A negative angle lifts the free end: at 0.5 it rises about 12.5 units.
    k.at(-13, -14, -open, () => {
      k.poly([0, 0, 0, -6, 4, -10, 22, -10, 26, -6, 26, 0], '#b87844', { sh: 0.9 });
      for (let each = 0; each < 6; each++)
        k.poly([3 + each * 4, 0, 5 + each * 4, 0, 4 + each * 4, 2.6], '#ffffff', { flat: true });
      for (const x of [15, 20]) k.dot(x, -5, 1.2, '#ffe060');
    });
  },
  dragon(k, wave, isStriking) {
    // The two points at the root stay fixed while the tip moves by 4 times the wave and the lower
    // corner by 2, so the wing bends from the back.
    k.path(
      (pen) => {
        pen.moveTo(-4, -22);
        pen.quadraticCurveTo(-20, -46 + wave * 4, -27, -30 + wave * 4);
        pen.quadraticCurveTo(-19, -28, -20, -19 + wave * 2);
        pen.quadraticCurveTo(-12, -22, -8, -15);
        pen.closePath();
      },
      '#ff80b0',
      { sh: 1 },
    );
    // Both ends at x -8 lie inside the body ellipse painted further down, which hides the joint.
    k.path(
      (pen) => {
        pen.moveTo(-8, -12);
        pen.quadraticCurveTo(-24, -12, -27, -3);
        pen.quadraticCurveTo(-19, -4, -8, -5);
        pen.closePath();
      },
      '#d83870',
      { sh: 0.7 },
    );
    for (const x of [-6, 6]) k.ell(x, -3, 4.4, 3.4, '#b82c60', { sh: 0.5 });
    k.ell(0, -12, 12, 10, '#f04888', { sh: 1.3 });
    k.ell(4, -9, 7, 7, '#ffd0a0', { flat: true });
    k.seg(6, -18, 12, -29, 4.4, 3.6, '#f04888');
    k.ell(15, -32, 7, 4.8, '#f04888', { rot: 0.15, sh: 0.9 });
    k.ell(21, -30.6, 3.2, 2.6, '#ff80b0', { sh: 0.3 });
    k.circ(15, -34, 1.8, '#ffffff', { flat: true });
    k.dot(15.8, -34, 0.9, '#300820');
    k.poly([10, -36, 7, -44, 13, -37], '#ffe070', { sh: 0.3 });
    k.poly([13, -36.4, 12, -45, 16.4, -37], '#ffe070', { sh: 0.3 });
    k.ell(9.4, -22, 5.4, 2.4, '#60e0d8', { rot: -0.9, sh: 0.5 }); // This season's scarf.
    // Anything added below this line shows in the striking frame only.
    if (!isStriking) return;
    k.glow(27, -30, 12, '#ffb050', 0.9);
  },
  vorgul(k, wave, isStriking) {
    for (const side of [-1, 1])
      k.poly([side * 7 - 4, 0, side * 7 - 4, -10, side * 7 + 4, -10, side * 7 + 5, 0], '#201828', { sh: 0.6 });
    k.path(
      (pen) => {
        pen.moveTo(-15, -6);
        pen.quadraticCurveTo(-18, -34, -2, -36 + wave * 0.4);
        pen.quadraticCurveTo(18, -34, 16, -6);
        pen.closePath();
      },
      '#48305c',
      { sh: 1.6 },
    );
    k.poly([-2, -34, 9, -34, 5, -12], '#f4f0f8', { sh: 0.4 });
    k.poly([-1, -33, 4, -30, 9, -33, 9, -28, 4, -30, -1, -28], '#c82848', { sh: 0.3 });
    head(k, 3, -42, 8.4, '#a8b878', { jaw: 1 });
    k.poly([-4, -48, -3, -54, 10, -54, 11, -48], '#201828', { sh: 0.4 });
    k.ell(3.4, -48, 10.4, 1.6, '#201828', { sh: 0.2 });
    k.ell(7.6, -42.6, 2.6, 2.6, '#fff8d0', { flat: true });
    k.dot(8.2, -42.4, 1.1, '#401028');
    k.line(0, -45.4, 5, -44, '#405028', 1);
    k.line(2, -37, 8, -38.4, '#405028', isStriking ? 2.6 : 1);
    // Sleeve, staff and tip share one pivot, so a single angle takes them together from 0.35 to
    // 1.3 radians.
    k.at(16, -20, isStriking ? 1.3 : 0.35, () => {
      k.seg(0, 0, 0, -10, 3, 2.6, '#48305c');
      k.seg(0, -12, 0, -24, 0.8, 0.6, '#e8c050');
      k.poly([-1.6, -24, 0, -31, 1.6, -24], '#d8e0f0', { sh: 0.3 });
    });
    k.glow(7, -42, 9, '#ffe080', isStriking ? 0.8 : 0.35);
  },
  // ── Things that help ──
  ownTower(k) {
    // Takes neither wave nor team, so its seven frames are alike. It stands on y 0 and is 26 high,
    // and the thrownTower shot relies on that.
    k.poly([-9, 0, -7.6, -20, 7.6, -20, 9, 0], '#a8a090', { sh: 1 });
    k.poly(
      [
        -10, -19, -10, -26, -6.6, -26, -6.6, -23, -2, -23, -2, -26, 2, -26, 2, -23, 6.6, -23, 6.6, -26, 10, -26, 10,
        -19,
      ],
      '#bcb4a4',
      { sh: 0.6 },
    );
    k.poly([-2.4, -8, -2.4, -13, 0, -15, 2.4, -13, 2.4, -8], '#60e8ff', { flat: true });
    k.glow(0, -11, 7, '#60e8ff', 0.5);
  },
  ward(k, wave, _, team) {
    const { main, light } = TEAM[team]!;
    k.seg(0, 0, 0, -11, 0.9, 0.9, '#8a5a2a');
    k.ell(0, -15, 5, 6, main, { sh: 0.6 });
    k.ell(0, -15.4, 3.2, 2.6 + wave * 0.3, '#ffffff', { flat: true });
    k.dot(0.4, -15.4, 1.4, '#182038');
    k.glow(0, -15, 7, light, 0.5);
  },
  pink(k) {
    k.seg(0, 0, 0, -11, 0.9, 0.9, '#8a5a2a');
    k.ell(0, -15, 5, 6, '#ff60b0', { sh: 0.6 });
    k.ell(0, -15.4, 3.2, 2.8, '#ffffff', { flat: true });
    k.dot(0.4, -15.4, 1.4, '#601038');
    k.glow(0, -15, 9, '#ff80c0', 0.6);
  },
  cracker(k, wave) {
    // The middle stick has x 0, which is falsy, and so gets the yellow. The outer two lean inward,
    // from 3 to 2.1 off the middle.
    for (const x of [-3, 0, 3]) k.seg(x, 0, x * 0.7, -6, 1.3, 1.3, x ? '#e83848' : '#ffd050');
    k.line(0, -6, 2, -9, '#d8c8a0', 0.5);
    k.glow(2, -9, 3 + wave, '#ffb030', 0.9);
  },
  box(k) {
    k.poly([-6, 0, -6, -8, 6, -8, 6, 0], '#c89050', { sh: 0.7 });
    k.poly([-1, 0, -1, -8, 1, -8, 1, 0], '#e84838', { flat: true });
  },
};

const frames = new Pictures<readonly Sprite[]>();
/**
 * Pixels per drawing unit. Looks that are absent here are drawn at 1.2.
 */
const sizes: Readonly<Record<string, number>> = {
  dragon: 1.9,
  vorgul: 2,
  bluing: 1.5,
  lipstick: 1.5,
  siege: 1.25,
  super: 1.25,
  ownTower: 1.6,
  ward: 1.1,
  pink: 1.1,
};

/** Six steps of walking and one blow. */
export const creature = (look: string, team: number): readonly Sprite[] =>
  frames.get(`${look} ${team}`, () => {
    // A name without a painter comes out as a melee figure, so that entry must stay.
    const paint = painters[look] ?? painters.melee!;
    const px = sizes[look] ?? 1.2;
    // Frames 0 to 5 walk: the sine gives 0, 0.87, 0.87, 0, -0.87, -0.87. Frame 6 is the blow, with
    // wave forced to 0, so its place in the array matters.
    return Array.from({ length: 7 }, (_, f) => {
      // The field is 76 by 70 units with the ground point at (36, 62). Below a scale of 1.2, as
      // for ward and pink, ink is off.
      const cv = picture(76, 70, px, (k) => paint(k, f === 6 ? 0 : Math.sin((f / 6) * Math.PI * 2), f === 6, team), {
        outline: [16, 10, 14],
        originX: 36,
        originY: 62,
        ink: px >= 1.2,
      });
      // The offset leads from the ground point to the canvas corner and must repeat originX and
      // originY. For the dragon at 1.9 it is -68 and -118; rounding keeps the picture on whole
      // pixels when the ground point is whole.
      return { cv, dx: Math.round(-36 * px), dy: Math.round(-62 * px) };
    });
  });
export const creatureNames = Object.keys(painters);

/** What flies, painted towards +x. */
const shots: Readonly<Record<string, (k: FigureKit) => void>> = {
  memo: (k) => k.poly([-5, -3.4, 5, -3.4, 5, 3.4, -5, 3.4], '#fff8e0', { sh: 0.4 }),
  letter: (k) => {
    k.poly([-4.4, -3, 4.4, -3, 4.4, 3, -4.4, 3], '#ffd0f0', { sh: 0.4 });
    k.line(-4, -2.6, 0, 1, '#b04088', 0.6);
    k.line(4, -2.6, 0, 1, '#b04088', 0.6);
  },
  quill: (k) => {
    k.ell(-1, 0, 6, 1.6, '#ffffff', { sh: 0.3 });
    k.line(2, 0, 8, 0, '#c89848', 0.8);
  },
  bigQuill: (k) => {
    k.ell(-2, 0, 9, 2.6, '#ffffff', { sh: 0.5 });
    k.line(4, 0, 12, 0, '#e8b050', 1.2);
    k.glow(8, 0, 7, '#ffffff', 0.5);
  },
  stop: (k) => {
    k.circ(0, 0, 6.5, '#201828', { sh: 0.8 });
    k.glow(0, 0, 14, '#ff5050', 0.7);
  },
  rock: (k) => k.poly([-6, 2, -3, -5, 3, -5.6, 7, 0, 3, 5, -3, 5], '#8a8ea0', { sh: 0.9 }),
  brick: (k) => k.poly([-5, -2.6, 5, -2.6, 5, 2.6, -5, 2.6], '#c86848', { sh: 0.5 }),
  snowball: (k) => k.circ(0, 0, 4.2, '#f4faff', { sh: 0.8 }),
  cream: (k) => {
    k.circ(0, 0, 4.6, '#fff4e8', { sh: 0.7 });
    k.dot(0, -4, 1.6, '#e83050');
  },
  candle: (k) => {
    k.ell(0, 0, 9, 2.6, '#ffe070', { sh: 0.4 });
    k.glow(4, 0, 12, '#ff9030', 0.8);
  },
  bigRocket: (k) => {
    k.poly([-12, -3.6, 8, -3.6, 15, 0, 8, 3.6, -12, 3.6], '#e83848', { sh: 0.9 });
    k.poly([-12, -3.6, -17, -7, -7, -3.6], '#ffd050', { sh: 0.3 });
    k.poly([-12, 3.6, -17, 7, -7, 3.6], '#ffd050', { sh: 0.3 });
    k.circ(4, 0, 2, '#ffffff', { sh: 0.2 });
    k.glow(-16, 0, 14, '#ffa030', 0.9);
  },
  syringe: (k) => {
    k.poly([-6, -2, 5, -2, 5, 2, -6, 2], '#e8f8f8', { sh: 0.4 });
    k.line(5, 0, 11, 0, '#a0b0b8', 0.7);
    k.glow(0, 0, 7, '#60ffb0', 0.5);
  },
  pill: (k) => {
    k.ell(-1.6, 0, 3.4, 2, '#ffffff', { sh: 0.3 });
    k.ell(1.8, 0, 2.8, 2, '#e83848', { sh: 0.3 });
  },
  leaf: (k) => k.ell(0, 0, 5, 2.2, '#70c850', { sh: 0.5 }),
  heel: (k) => k.poly([-5, -3, -3.6, -3, -2.4, 0.6, 3, 0.4, 6.5, 2.6, -5, 2.6], '#ff5090', { sh: 0.4 }),
  parcel: (k) => {
    k.poly([-6, -5, 6, -5, 6, 5, -6, 5], '#c89050', { sh: 0.8 });
    k.poly([-1, -5, 1, -5, 1, 5, -1, 5], '#ffffff', { flat: true });
  },
  // Borrows the creature's painter and moves it down by 12, so the tower spans y -14 to 12,
  // roughly around the centre. The wave, flag and team passed are unused there.
  thrownTower: (k) => k.at(0, 12, 0, () => painters.ownTower!(k, 0, false, 0)),
  tongue: (k) => {
    k.seg(-14, 0, 4, 0, 2, 2.6, '#e86088');
    k.circ(5, 0, 4, '#ff80a0', { sh: 0.6 });
  },
  bubble: (k) => {
    k.circ(0, 0, 3.8, '#b0f070', { sh: 0.5 });
    k.dot(-1, -1.2, 1, '#ffffff');
  },
  note: (k) => {
    k.ell(-2, 2, 2.6, 2, '#ffe060', { sh: 0.3 });
    k.line(0.4, 2, 0.4, -6, '#ffe060', 0.9);
    k.line(0.4, -6, 4, -4, '#ffe060', 1.2);
  },
  heart: (k) => {
    k.circ(-2, -1, 2.6, '#ff6090', { sh: 0.2 });
    k.circ(2, -1, 2.6, '#ff6090', { sh: 0.2 });
    k.poly([-4.2, 0, 4.2, 0, 0, 5], '#ff6090', { sh: 0.2 });
  },
  flower: (k) => {
    // 1.26 is about a fifth of a full turn (6.28 / 5), so the five petals close the ring evenly.
    for (let each = 0; each < 5; each++)
      k.circ(Math.cos(each * 1.26) * 2.6, Math.sin(each * 1.26) * 2.6, 1.9, '#ff90b0', { sh: 0.2 });
    k.dot(0, 0, 1.6, '#ffe060');
  },
  beam: (k) => {
    k.ell(0, 0, 14, 2, '#ffffff', { flat: true, noInk: true });
    k.glow(0, 0, 14, '#80fff0', 0.9);
  },
  ray: (k) => {
    k.ell(0, 0, 8, 2, '#ffffff', { flat: true, noInk: true });
    k.glow(0, 0, 11, '#ffe070', 1);
  },
  starshot: (k) => {
    k.poly([-5, 0, 0, -1.6, 5, 0, 0, 1.6], '#ffffff', { sh: 0.1 });
    k.poly([0, -5, 1.6, 0, 0, 5, -1.6, 0], '#c0e8ff', { sh: 0.1 });
    k.glow(0, 0, 8, '#80d0ff', 0.8);
  },
  // Also used by shot for names it does not know, so it cannot be removed.
  spark: (k) => {
    k.circ(0, 0, 2.6, '#f0d0ff', { flat: true });
    k.glow(0, 0, 7, '#b060ff', 1);
  },
  paint: (k) => k.ell(0, 0, 5, 2.6, '#ff9030', { sh: 0.5 }),
  candy: (k) => {
    k.circ(0, 0, 2.8, '#ff70b0', { sh: 0.4 });
    k.poly([-2.6, 0, -5.6, -2, -5.6, 2], '#ffffff', { sh: 0.2 });
    k.poly([2.6, 0, 5.6, -2, 5.6, 2], '#ffffff', { sh: 0.2 });
  },
  flashshot: (k) => {
    k.circ(0, 0, 2, '#ffffff', { flat: true });
    k.glow(0, 0, 9, '#ffffff', 1);
  },
  tessany: (k) => {
    k.ell(0, 0, 4.4, 1.4, '#ffd060', { flat: true });
    k.glow(0, 0, 6, '#ff9030', 0.9);
  },
};
const flying = new Pictures();
/**
 * No offset comes back: the centre lies at 22 units, which is 30.8 pixels at the scale of 1.4, and
 * the caller has to place the canvas by it.
 */
export const shot = (look: string): HTMLCanvasElement =>
  flying.get(look, () =>
    picture(44, 44, 1.4, (k) => (shots[look] ?? shots.spark!)(k), { originX: 22, originY: 22, outline: [20, 12, 16] }),
  );

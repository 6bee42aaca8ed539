/*
 * Holds a table of small drawing routines, looked up by name, for the things a figure carries.
 * Each routine gets the drawing kit and the figure's palette and issues its shapes around the
 * origin, where negative y is up and positive y runs below the grip. Parts go from back to front,
 * so the order of calls within a routine matters. Colours come mostly from the palette, with fixed
 * ones where the thing has a colour of its own.
 */
import type { Palette } from './hats.ts';
import { type FigureKit, shade } from './kit.ts';

/** Held at the origin, pointing up. */
type Held = (k: FigureKit, p: Palette) => void;

/**
 * An upright rod on x = 0. from and to are y values in either order, and both ends get the same r,
 * so it does not taper.
 */
const shaft = (k: FigureKit, from: number, to: number, colour: string, r = 0.55) => k.seg(0, from, 0, to, r, r, colour);

/**
 * An unknown name gives undefined in spite of the type, while none is a real entry that draws
 * nothing. The exclamation marks on palette colours are checked by nobody at run time: a palette
 * that lacks one passes undefined on to the kit.
 */
export const weapons: Readonly<Record<string, Held>> = {
  none() {},
  greatsword(k, p) {
    // Points are a flat list of x, y pairs. The blade starts at -3, beneath the guard that spans
    // -3.4 to -1.8, and the grip starts at -2, so the parts overlap without gaps.
    k.poly([-1.7, -3, -1.5, -21, 0, -24.5, 1.5, -21, 1.7, -3], p.metal!, { sh: 0.6 });
    k.line(0, -4, 0, -20, shade(p.metal!, 0.7), 0.5);
    k.poly([-4.2, -3.4, 4.2, -3.4, 3.6, -1.8, -3.6, -1.8], p.trim!, { sh: 0.3 });
    shaft(k, -2, 3.4, p.boot!, 0.7);
    k.circ(0, 4, 1.1, p.trim!, { sh: 0.2 });
  },
  sword(k, p) {
    k.poly([-1, -2, -0.9, -13, 0, -15.5, 0.9, -13, 1, -2], p.metal!, { sh: 0.4 });
    k.poly([-2.7, -2.4, 2.7, -2.4, 2.3, -1.2, -2.3, -1.2], p.trim!, { sh: 0.2 });
    shaft(k, -1.2, 2, p.boot!);
  },
  rocket(k, p) {
    k.poly([-2, 7, -2, -13, 2, -13, 2, 7], p.metal!, { sh: 0.7 });
    k.poly([-2.8, -13, -2, -10, 2, -10, 2.8, -13], p.trim!, { sh: 0.3 });
    k.poly([-2, 7, -3, 9.4, 3, 9.4, 2, 7], p.boot!, { sh: 0.3 });
    k.poly([-1.6, -13, 0, -17.5, 1.6, -13], '#e8402a', { sh: 0.3 });
    k.dot(0.6, -3, 0.9, '#ffe060');
  },
  pistol(k, p) {
    k.poly([-1, 1.5, -1.1, -9.5, 1.2, -9.5, 1, 1.5], p.metal!, { sh: 0.45 });
    k.poly([-1.6, -9.5, -1.6, -11.2, 1.7, -11.2, 1.7, -9.5], p.trim!, { sh: 0.2 });
    // Centred 0.3 above the muzzle's end at -11.2.
    k.glow(0, -11.5, 3, '#ffb040', 0.6);
  },
  umbrella(k, p) {
    shaft(k, 3, -12, p.metal!);
    k.path(
      (pen) => {
        pen.moveTo(-8, -9);
        // A quadratic curve gets only halfway to its control point: from -9 towards -22 the canopy
        // peaks at -15.5. The two ribs below meet at -15.4, just under that top, and the shaft
        // ends at -12, hidden behind the cloth.
        pen.quadraticCurveTo(0, -22, 8, -9);
        pen.quadraticCurveTo(5.3, -11, 2.7, -9);
        pen.quadraticCurveTo(0, -11, -2.7, -9);
        pen.quadraticCurveTo(-5.3, -11, -8, -9);
        pen.closePath();
      },
      p.cloth!,
      { sh: 0.6 },
    );
    k.line(-2.6, -9.6, 0, -15.4, p.trim!, 0.5);
    k.line(2.6, -9.6, 0, -15.4, p.trim!, 0.5);
  },
  hammer(k, p) {
    // The handle runs on to -13, under the head, whose lower edge is at -11.5.
    shaft(k, 5, -13, p.boot!, 0.8);
    k.poly([-5.6, -18.5, 5.6, -18.5, 5.6, -11.5, -5.6, -11.5], p.metal!, { sh: 0.8 });
    k.poly([-1.2, -18.5, 1.2, -18.5, 1.2, -11.5, -1.2, -11.5], p.trim!, { sh: 0.2 });
  },
  staff(k, p) {
    shaft(k, 8, -13, p.boot!, 0.7);
    k.poly([-1, -12, -3.6, -17, -1.8, -14.5, 0, -13, 1.8, -14.5, 3.6, -17, 1, -12], p.trim!, { sh: 0.3 });
    // The orb comes after the trim prongs and covers their inner part; the white dot and the glow
    // have to follow it to be seen.
    k.circ(0, -17, 2.6, p.glow!, { sh: 0.6 });
    k.dot(-0.8, -17.8, 0.6, '#ffffff');
    k.glow(0, -17, 6.5, p.glow!, 0.7);
  },
  bow(k, p) {
    const { ctx } = k;
    ctx.beginPath();
    ctx.moveTo(-1.5, -12.5);
    ctx.lineTo(-1.5, 12.5);
    ctx.strokeStyle = '#f0f0e0';
    // The string gets thinner as k.px grows, but not below 0.25: at 2 it is 0.4 wide, and from 3.2
    // upwards the lower limit holds. It is stroked straight on the context, so its style and width
    // stay set afterwards.
    ctx.lineWidth = Math.max(0.25, 0.8 / k.px);
    ctx.stroke();
    k.path(
      (pen) => {
        pen.moveTo(-2, -13);
        // Out along one curve and back along a flatter one. At the middle they reach x = 2.75 and
        // 1.5, so the limb is 1.25 thick there and runs to nothing at both tips.
        pen.quadraticCurveTo(7.5, 0, -2, 13);
        pen.quadraticCurveTo(5, 0, -2, -13);
        pen.closePath();
      },
      p.trim!,
      { sh: 0.4 },
    );
    // The arrow lies across the bow and points along positive x, unlike the upright weapons.
    k.poly([-1, -0.5, 9, -0.5, 9, -1.6, 12.5, 0, 9, 1.6, 9, 0.5, -1, 0.5], p.glow!, { sh: 0.2 });
  },
  syringe(k, p) {
    k.poly([-1.7, 3, -1.7, -9, 1.7, -9, 1.7, 3], '#e8f4f8', { sh: 0.4 });
    // The fluid is inset by 0.5 at the sides and drawn flat without ink, so the barrel's outline
    // stays the visible one.
    k.poly([-1.2, 1.5, -1.2, -5.5, 1.2, -5.5, 1.2, 1.5], p.glow!, { flat: true, noInk: true });
    k.poly([-2.6, 3, 2.6, 3, 2.6, 4, -2.6, 4], p.metal!, { sh: 0.2 });
    k.line(0, 4, 0, 7, p.metal!, 1);
    k.line(0, -9, 0, -15, p.metal!, 0.7);
    k.glow(0, -3, 5, p.glow!, 0.4);
  },
  scissors(k, p) {
    for (const side of [-1, 1]) {
      // Both blades use the same outline, tilted by 0.2 to either side about a point at y = -3.
      // The small disc at the end hides where they cross.
      k.at(0, -3, side * 0.2, () => {
        k.poly([-0.9, 0, -0.7, -15, 0.9, -12, 0.9, 0], p.metal!, { sh: 0.35 });
      });
      k.path(
        (pen) => {
          // The second arc runs the other way round, which leaves the finger hole open when the
          // path is filled. The ring of the key is made in the same way.
          pen.arc(side * 2.2, 2.2, 2.3, 0, Math.PI * 2);
          pen.arc(side * 2.2, 2.2, 1.1, 0, Math.PI * 2, true);
        },
        p.trim!,
        { sh: 0.25 },
      );
    }
    k.circ(0, -2.6, 0.8, p.trim!, { sh: 0.15 });
  },
  lance(k, p) {
    k.poly([-1.5, -1, -0.5, -26, 0.5, -26, 1.5, -1], p.cloth2!, { sh: 0.35 });
    // Four slanted stripes, 5.5 apart. Each is 0.4 narrower than the last to stay within the
    // tapering shaft: the first goes from x = -1.2 to 1.1, the fourth from -0.6 to 0.5.
    for (let each = 0; each < 4; each++)
      k.line(-1.2 + each * 0.2, -3 - each * 5.5, 1.1 - each * 0.2, -5.4 - each * 5.5, p.trim!, 0.8);
    k.poly([-3.6, 0, 3.6, 0, 1.4, -3.4, -1.4, -3.4], p.trim!, { sh: 0.3 });
    shaft(k, 0, 5, p.boot!, 0.7);
  },
  heels(k, p) {
    k.path(
      (pen) => {
        pen.moveTo(-1.4, 1);
        pen.lineTo(-1.4, -8.5);
        pen.lineTo(-0.5, -8.5);
        pen.lineTo(0.6, -2.5);
        pen.quadraticCurveTo(3.4, -2, 3.8, 1);
        pen.closePath();
      },
      p.trim!,
      { sh: 0.3 },
    );
    k.dot(0.7, -1, 0.4, '#ffffff');
  },
  parcel(k, p) {
    k.poly([-4, 1, -4, -6, 4, -6, 4, 1], '#c89050', { sh: 0.7 });
    k.poly([-0.8, 1, -0.8, -6, 0.8, -6, 0.8, 1], p.trim!, { flat: true, noInk: true });
    k.poly([-4, -2, -4, -3.2, 4, -3.2, 4, -2], p.trim!, { flat: true, noInk: true });
  },
  mirror(k, p) {
    shaft(k, 4, -3, p.trim!, 0.8);
    k.ell(0, -8, 4.6, 5.6, p.trim!, { sh: 0.5 });
    // The glass is 1.1 smaller than the frame in both radii, which leaves an even border.
    k.ell(0, -8, 3.5, 4.5, '#c8f0ff', { flat: true, noInk: true });
    k.line(-1.6, -6.6, 1.2, -10.4, '#ffffff', 0.9);
    k.glow(0, -8, 7, p.glow!, 0.45);
  },
  // Takes no palette, so it looks the same for whoever carries it.
  baguette(k) {
    k.ell(0, -8, 1.9, 11, '#d89848', { sh: 0.6 });
    for (let each = 0; each < 4; each++) k.line(-1, -2 - each * 4, 1.1, -3.4 - each * 4, '#f8d898', 0.7);
  },
  guitar(k, p) {
    k.circ(0, -1, 4.2, p.cloth!, { sh: 0.6 });
    k.circ(0, -6, 3.2, p.cloth!, { sh: 0.5 });
    // Sits where the two circles of the body overlap, between y = -5.2 and -2.8.
    k.dot(0, -3.4, 1.3, '#201018');
    k.poly([-0.8, -7, -0.8, -18, 0.8, -18, 0.8, -7], p.boot!, { sh: 0.3 });
    k.poly([-1.5, -18, -1.8, -21.5, 1.8, -21.5, 1.5, -18], p.trim!, { sh: 0.2 });
  },
  microphone(k, p) {
    shaft(k, 10, -10, p.metal!, 0.5);
    k.ell(0, -12, 1.9, 2.5, '#30303a', { sh: 0.4 });
    k.line(-1.6, -12, 1.6, -12, p.trim!, 0.5);
  },
  brush(k, p) {
    shaft(k, 7, -10, p.boot!, 0.7);
    k.poly([-1.3, -10, -1.3, -13, 1.3, -13, 1.3, -10], p.metal!, { sh: 0.2 });
    k.path(
      (pen) => {
        pen.moveTo(-1.6, -13);
        pen.quadraticCurveTo(-2.6, -17, 0, -20);
        pen.quadraticCurveTo(2.6, -17, 1.6, -13);
        pen.closePath();
      },
      p.glow!,
      { sh: 0.4 },
    );
  },
  mop(k, p) {
    shaft(k, 8, -13, p.boot!, 0.6);
    // Seven strands fan out from the shaft's end. The middle one reaches y = -19 and the outermost
    // -16.6. For negative odd numbers the remainder is -1, which still counts as true, so the
    // colours match on both sides.
    for (let each = -3; each <= 3; each++)
      k.seg(0, -13, each * 1.3, -19 + Math.abs(each) * 0.8, 0.8, 0.5, each % 2 ? '#f4f4ec' : p.glow!);
  },
  ladle(k, p) {
    shaft(k, 5, -12, p.metal!, 0.6);
    k.ell(0.5, -14.5, 3.4, 2.6, p.metal!, { sh: 0.6 });
    k.ell(0.8, -15.2, 2.2, 1.1, p.glow!, { flat: true, noInk: true });
  },
  fan(k, p) {
    for (let each = -3; each <= 3; each++) {
      // Taking off a quarter turn makes the middle blade point up. Blades are 0.28 radians wide
      // but 0.26 apart, so neighbours overlap slightly and no gaps show.
      const angle = each * 0.26 - Math.PI / 2;
      k.poly(
        [
          0,
          0,
          Math.cos(angle - 0.14) * 12,
          Math.sin(angle - 0.14) * 12,
          Math.cos(angle + 0.14) * 12,
          Math.sin(angle + 0.14) * 12,
        ],
        each % 2 ? p.trim! : p.glow!,
        { sh: 0.3 },
      );
    }
  },
  icicle(k, p) {
    // The ice keeps its fixed pale blues, and just the grip takes a palette colour.
    k.poly([-2.2, -1, -1.4, -14, 0, -23, 1.4, -14, 2.2, -1], '#bfeeff', { sh: 0.7 });
    k.line(-0.3, -3, -0.1, -18, '#ffffff', 0.6);
    shaft(k, 0, 3.5, p.boot!, 0.7);
    k.glow(0, -12, 8, '#90e0ff', 0.4);
  },
  key(k, p) {
    shaft(k, 4, -13, p.trim!, 0.9);
    k.path(
      (pen) => {
        pen.arc(0, 6, 3.2, 0, Math.PI * 2);
        pen.arc(0, 6, 1.6, 0, Math.PI * 2, true);
      },
      p.trim!,
      { sh: 0.3 },
    );
    // The bit hangs on the right side of the shaft; the step back to x = 1.8 at -11.4 cuts the
    // notch between its teeth.
    k.poly([0, -13, 4.5, -13, 4.5, -10.5, 3, -10.5, 3, -11.4, 1.8, -11.4, 1.8, -9.5, 0, -9.5], p.trim!, { sh: 0.25 });
  },
  camera(k, p) {
    k.poly([-3.6, 1, -3.6, -5, 3.6, -5, 3.6, 1], '#303440', { sh: 0.5 });
    k.circ(2.4, -2, 2.1, p.metal!, { sh: 0.3 });
    k.dot(2.6, -2, 1.1, '#70c0ff');
    k.poly([-2.6, -5, -2.6, -7, 0, -7, 0, -5], p.trim!, { sh: 0.2 });
    // Centred on the flash housing, which spans x from -2.6 to 0.
    k.glow(-1.3, -6.5, 4, '#ffffff', 0.5);
  },
};

/*
 * Models a person from the shoulders up as a Bust of solid bodies, each with a material that gives
 * colour and shine at a point. buildHuman sets up two frames, 0 for the head and 1 for the neck
 * and shoulders, then passes the same scene through head, hair, hat, face gear and clothes. In
 * these coordinates x runs sideways, y up and z out through the face, with the eyes at height 0. A
 * clip keeps the part where its function is negative, which is how hairlines, brims and collars
 * get their edges.
 */
import { smooth } from '#lib/numbers.ts';
import { blend, fabric, hair, leather, plain, plate, tint } from './materials.ts';
import type { Person } from './person.ts';
import { type Body, Bust, block, ell, Frame, fbm3, type Material, noise3, ring, rod, type Vec } from './solids.ts';

/**
 * The eye position is shared by the sockets, eyeballs, lids, painted shadows, spectacles and
 * patch, so a change here moves them together.
 */
const eyeX = 0.0315;
const eyeZ = 0.0665;
const eyeSize = 0.0128;
/**
 * The painted lips, the groove between them and the gap in the beard follow this height. The two
 * rods that form the lips carry their own heights, -0.0625 and -0.0712, and must be moved along
 * with it.
 */
const mouthY = -0.066;
/**
 * Strength of an elliptical patch: 1 at its centre, 0.75 halfway out, 0 from the rim onwards.
 * Passing the absolute x paints both sides of the face at once.
 */
const spot = (x: number, y: number, cx: number, cy: number, rx: number, ry: number) =>
  Math.max(0, 1 - ((x - cx) / rx) ** 2 - ((y - cy) / ry) ** 2);

/** Where hair ends: what lies above the line is negative. */
export function hairline({ hairStyle }: Pick<Person, 'hairStyle'>): (x: number, y: number, z: number) => number {
  const [front, temple] = hairStyle === 'receding' ? [0.07, 0.03] : [0.056, 0.012];
  return (x, y, z) => {
    const ax = Math.abs(x);
    const fz = smooth(0, 0.07, z);
    const side = smooth(0.045, 0.07, ax);
    // For ordinary hair the middle line climbs from -0.09 at the nape to 0.056 at the forehead.
    let line = -0.07 + (front + 0.07) * fz - 0.02 * (1 - fz);
    // The sides have a line of their own, falling from the temple height in front to no lower than
    // -0.085 behind. It takes over as ax goes from 0.045 to 0.07, and at half strength on the
    // forehead.
    const beside = Math.max(temple - 0.1 * (1 - smooth(-0.06, 0.02, z)), -0.085);
    line += (beside - line) * side * (1 - 0.5 * fz);
    // Lifts the line to at least 0.028 round the ears, so that hair doesn't cover them.
    if (ax > 0.06 && y < 0.03 && z > -0.045 && z < 0.03) line = Math.max(line, 0.028);
    return line - y;
  };
}

/** A ring of cloth or leather round the head. */
export function band(
  scene: Bust,
  frame: number,
  material: Material,
  name: string,
  y0: number,
  y1: number,
  outer: number,
  inner: number,
  open?: number,
): Body {
  const middle: Vec = [0, (y0 + y1) / 2, -0.006];
  // An inner ellipsoid is taken out of an outer one, and the clip then trims the shell to the span
  // from y0 to y1. Behind the head the upper edge rises by a quarter of the depth, so at z -0.1 it
  // stands 0.025 higher.
  const body = scene
    .body(name, frame, material)
    .cut(ell(middle, [outer, (y1 - y0) / 2 + 0.03, 0.96 * outer]), ell(middle, [inner, y1 - y0 + 0.04, 0.96 * inner]))
    .clip((_x, y, z) => Math.max(y0 - y, y - y1 - 0.25 * Math.max(0, -z)));
  // Leaves a gap in front, twice open in width; without open the ring stays closed.
  if (open !== undefined) body.clip((x, _y, z) => Math.min(z - 0.02, open - Math.abs(x)));
  return body;
}

export function hood(scene: Bust, _look: Person, material: Material): Body {
  // Two joined ellipsoids, for head and neck, are hollowed by two slightly smaller ones, and a
  // fifth cuts the opening for the face. The clip ends the cloth at y -0.17.
  return scene
    .body('hood', 0, material)
    .add(ell([0, 0.03, -0.022], [0.098, 0.112, 0.116]))
    .add(ell([0, -0.075, -0.034], [0.112, 0.105, 0.108]), 0.05)
    .sub(ell([0, 0.026, -0.016], [0.085, 0.099, 0.103]), 0.01)
    .sub(ell([0, -0.07, -0.022], [0.092, 0.1, 0.092]), 0.01)
    .sub(ell([0, -0.028, 0.105], [0.064, 0.098, 0.075]), 0.014)
    .clip((_x, y) => -0.17 - y)
    .disp(0.0035, 55, 21, 1);
}

/** Skin with all that is painted on it: brows, lips, stubble, dirt and years. */
function skinOf(look: Person): Material {
  const { age, dirt, dead, smile, scar, beard, female, brow } = look;
  const tone = blend(tint(look.skin), [0.5, 0.55, 0.45], dead * 0.75);
  const hairTone = blend(tint(look.hair), [0.1, 0.08, 0.07], 0.35);
  const lips = blend(tone, female ? [0.66, 0.24, 0.22] : [0.52, 0.26, 0.22], dead ? 0.15 : female ? 0.75 : 0.5);
  // A beard of any style also gets painted stubble beneath it, which hides bare skin at its edges.
  // Without a beard, men past age 0.2 still get a fainter shadow, 0.22 against 0.5.
  const hasStubble = beard !== 'none' || (!female && age > 0.2);
  const strong = beard === 'none' ? 0.22 : 0.5;
  const browY = 0.0205 - brow * 0.002;
  return (x, y, z) => {
    const ax = Math.abs(x);
    const pores = noise3(420 * x, 420 * y, 420 * z);
    const spots = fbm3(38 * x, 38 * y, 38 * z, 2);
    let c: Vec = blend(tone, [tone[0] * 0.84, tone[1] * 0.74, tone[2] * 0.7], 0.5 * spots);
    const k = 0.95 + 0.08 * pores;
    c = [c[0] * k, c[1] * k, c[2] * k];
    // Fades from 0 at z 0.02 to 1 at 0.05. Without it the features below, which are placed by x
    // and y alone, would show on the back of the head as well.
    const isFront = smooth(0.02, 0.05, z);
    const rosy = (spot(ax, y, 0.043, -0.028, 0.024, 0.02) * 0.5 + spot(x, y, 0, -0.033, 0.02, 0.018) * 0.6) * isFront;
    const ears = ax > 0.07 ? 0.12 : 0;
    c = blend(c, [0.72, 0.34, 0.28], (rosy + ears) * (dead ? 0.05 : 0.34));
    // Tired eyes.
    c = blend(c, [0.34, 0.2, 0.2], spot(ax, y, eyeX, -0.0105, 0.02, 0.0095) * (0.2 + 0.3 * age + dead * 0.5) * isFront);
    if (hasStubble && y < 0.01) {
      // In front the stubble reaches up to about -0.04 in the middle and -0.0125 at ax 0.05, and
      // further back the limit rises by up to 0.05. Near the mouth the second factor turns
      // negative, and the test below then leaves the lips bare.
      const region =
        smooth(0.012, -0.012, y + 0.04 - ax * 0.55 - (1 - isFront) * 0.05) *
        (1 - spot(x, y, 0, mouthY, 0.026, 0.008) * 2);
      if (region > 0)
        c = blend(c, hairTone, Math.min(1, region) * strong * (0.55 + 0.9 * noise3(900 * x, 900 * y, 900 * z)));
    }
    if (isFront > 0) {
      // The line between the lips. At smile 1 the corners, at x 0.025, rise by 0.0042 and the
      // middle sinks by 0.0018; the cosine adds a slight wave.
      const bow = mouthY + smile * 0.006 * ((x / 0.025) ** 2 - 0.3) + 0.0012 * Math.cos(x * 260);
      const wide = 0.024 + smile * 0.003;
      const edge = 1 - (x / wide) ** 2;
      // Beyond the corners edge is negative and would make the square roots below NaN. Inside, the
      // roots taper both lips to nothing at the corners.
      if (edge > 0) {
        const above = (female ? 0.0064 : 0.0042) * Math.sqrt(edge);
        const below = (female ? 0.0088 : 0.0064) * Math.sqrt(edge);
        if (y > bow ? y - bow < above : bow - y < below) c = blend(c, lips, 0.75);
        if (Math.abs(y - bow) < 0.0013) c = blend(c, [0.16, 0.06, 0.05], 0.85);
      }
      // A positive brow tilts the arch: at brow 1 the part at ax 0.05 drops by 0.0024 and the part
      // at 0.01 rises by as much, on top of the 0.002 by which browY has lowered the whole.
      const arch = browY + 0.004 * Math.sin(((ax - 0.012) / 0.042) * 2.6) + (ax - 0.03) * (brow * -0.12);
      const thick = (female ? 0.0022 : 0.0038) * smooth(0.056, 0.045, ax) * smooth(0.008, 0.015, ax);
      const far = Math.abs(y - arch);
      if (far < thick * 1.5)
        c = blend(c, hairTone, smooth(thick * 1.5, thick * 0.5, far) * (0.6 + 0.5 * noise3(700 * x, 260 * y, 10)));
      // Wrinkles begin past age 0.35 and deepen with it: waves across the forehead, a fold from
      // beside the nose down past the mouth, and fine lines at the outer corners of the eyes.
      if (age > 0.35) {
        const lines = Math.sin(y * 760 + Math.sin(x * 60) * 0.9);
        const forehead = smooth(0.032, 0.04, y) * smooth(0.072, 0.06, y) * smooth(0.05, 0.02, ax);
        c = blend(c, [0.3, 0.16, 0.12], smooth(0.72, 0.96, lines) * forehead * age * 0.5);
        const fold = Math.abs(ax - 0.02 - (-0.038 - y) * 0.42);
        if (y < -0.036 && y > -0.072) c = blend(c, [0.3, 0.16, 0.12], smooth(0.0035, 0.0005, fold) * age * 0.45);
        const crow = Math.sin(y * 1300 + ax * 300) * spot(ax, y, 0.057, 0, 0.009, 0.014);
        c = blend(c, [0.3, 0.16, 0.12], Math.max(0, crow) * age * 0.5);
      }
      if (scar) {
        // Coordinates turned by about 60 degrees, one along the scar and one across it. They use x
        // and not ax, so the scar crosses one side of the face only.
        const along = x * 0.5 - y * 0.87;
        const off = Math.abs(x * 0.87 + y * 0.5 - 0.026);
        if (along > -0.045 && along < 0.055) c = blend(c, [0.78, 0.48, 0.42], smooth(0.0032, 0.0008, off) * 0.85);
      }
    }
    // Dirt shows where the noise passes 0.5 and is full at 0.75, which gives patches instead of an
    // even tint. The same value dulls the shine in the result.
    const grime = smooth(0.5, 0.75, fbm3(26 * x + 4, 26 * y, 26 * z, 3)) * dirt;
    c = blend(c, [0.2, 0.16, 0.12], grime * 0.75);
    return { c, spec: 0.07 * (1 - grime), shin: 14, soft: 0.28 };
  };
}

function eyeball(look: Person, side: number): Material {
  const iris = tint(look.eyes);
  const [gx, gy] = look.gaze;
  // The eyes turn back against three quarters of the head's turn. With a level gaze of 0 and a
  // turn of 0.4, sx is sin(-0.3), which shifts the iris by about 0.3 of the eye's radius.
  const [sx, sy] = [Math.sin(gx - look.turn * 0.75), Math.sin(gy + look.nod * 0.5)];
  const white: Vec = look.dead ? [0.72, 0.7, 0.55] : [0.8, 0.77, 0.73];
  return (x, y, z) => {
    const [dx, dy] = [(x - side * eyeX) / eyeSize - sx, y / eyeSize - sy];
    const out = Math.hypot(dx, dy);
    const veins = noise3(500 * x, 900 * y, 300 * z);
    let c = blend(white, [0.7, 0.3, 0.25], smooth(0.55, 1, out) * 0.35 * veins);
    // Past 0.5 dead, the limit of 0.2 lies inside the pupil's 0.22, so a small black pupil remains
    // and no iris is painted.
    if (look.dead > 0.5 ? out < 0.2 : out < 0.5)
      c = out < 0.22 ? [0.02, 0.02, 0.02] : blend(iris, [0.04, 0.04, 0.05], smooth(0.36, 0.5, out));
    if (Math.hypot(dx + 0.2, dy - 0.22) < 0.13 && z > 0) c = [1, 1, 1];
    return { c, spec: 0.3, shin: 50 };
  };
}

/** The head without hair and clothes. */
function buildHead(scene: Bust, look: Person, skin: Material): void {
  const { weight, jaw, nose, hook, brow, age, female, open, dead } = look;
  const wide = 1 + weight * 0.09 - dead * 0.04;
  const strong = jaw - (female ? 0.7 : 0);
  const long = 1 + nose * 0.25;
  const head = scene.body('head', 0, skin).add(ell([0, 0.03, -0.016], [0.0745, 0.0875, 0.0955]));
  // The neck belongs to frame 1 and so turns with the shoulders, while the skull turns above it.
  const neck = scene.body('neck', 1, skin);
  neck.add(rod([0, -0.06, -0.022], [0, -0.2, -0.036], female ? 0.043 : 0.052 + weight * 0.006, female ? 0.048 : 0.06));
  // The neck must be added before this return, since it shows below the mask. Eyes, lids and ears
  // are skipped together with the face.
  if (look.mask === 'gas') return; // Nothing of the face is seen.
  head
    .add(ell([0, -0.03, 0.02], [0.0585 * wide, 0.074, 0.0605]), 0.03)
    .both(
      (side) => rod([side * 0.046 * wide, -0.056, -0.004], [side * 0.014, -0.09, 0.05], 0.0165 + strong * 0.003, 0.014),
      0.035,
    )
    .add(ell([0, -0.094 - strong * 0.002, 0.0585], [0.0195 + strong * 0.004, 0.0145, 0.0155]), 0.022)
    .both((side) => ell([side * 0.0425 * wide, -0.024, 0.0525], [0.0205, 0.0165 + weight * 0.004, 0.0185]), 0.022)
    .both((side) => rod([side * 0.012, 0.0185, 0.0785], [side * 0.048, 0.0165, 0.06], 0.0078 + brow * 0.0016), 0.016)
    .add(ell([0, -0.064, 0.0685], [0.029, 0.0215, 0.0185]), 0.018)
    .subBoth((side) => ell([side * eyeX, 0.0005, 0.0865], [0.0185, 0.0105, 0.0125]), 0.013)
    .add(rod([0, 0.012, 0.0795], [0, -0.03 * long + hook * 0.004, 0.0975 + nose * 0.005], 0.0062, 0.0086), 0.011)
    .add(ell([0, -0.0325 * long - hook * 0.003, 0.0985 + nose * 0.006], [0.0098 + nose * 0.001, 0.0088, 0.0095]), 0.007)
    .both((side) => ell([side * 0.0112, -0.0365 * long, 0.0885 + nose * 0.003], [0.0064, 0.0062, 0.0078]), 0.006)
    .subBoth(
      (side) => ell([side * 0.0056, -0.0425 * long - hook * 0.003, 0.0955 + nose * 0.004], [0.0034, 0.003, 0.0046]),
      0.003,
    )
    .add(rod([-0.018, -0.0625, 0.0835], [0.018, -0.0625, 0.0835], 0.0042), 0.008)
    .add(rod([-0.014, -0.0712, 0.084], [0.014, -0.0712, 0.084], female ? 0.0056 : 0.0046), 0.007)
    .sub(rod([-0.021, mouthY, 0.0905], [0.021, mouthY, 0.0905], 0.0015), 0.003);
  if (weight > 0.4) head.add(ell([0, -0.107, 0.02], [0.05, 0.024, 0.044]), 0.03); // A second chin.
  // Hollows the cheeks of the thin and the dead.
  if (weight < -0.3 || dead) head.subBoth((side) => ell([side * 0.058, -0.055, 0.05], [0.013, 0.022, 0.017]), 0.022);
  if (age > 0.6 || dead) head.disp(0.0009, 130, 190, 2);
  scene
    .body('ears', 0, skin)
    .both((side) => ell([side * 0.0755, -0.004, -0.012], [0.0068, 0.0265, 0.0165]))
    .subBoth((side) => ell([side * 0.0835, 0, -0.005], [0.0066, 0.0165, 0.0095]), 0.006);
  for (const side of [1, -1]) {
    // The patch of putOnFace sits on the positive side, so that eye and its lids are left out.
    if (look.glasses === 'patch' && side === 1) continue;
    scene.body('eye', 0, eyeball(look, side)).add(ell([side * eyeX, 0, eyeZ], [eyeSize, eyeSize, eyeSize]));
    // The upper lid moves more than the lower: at open 0.5 the gap reaches 0.0044 up and 0.0036
    // down, against 0.0088 and 0.0052 at open 1.
    const [up, down] = [0.0088 * open, 0.0052 * (0.4 + open * 0.6)];
    // Half-height of the gap between the lids, a parabola that is full at the eye's centre and 0
    // at 0.0135 to either side. Further out it is negative, so the two lids close over each other
    // at the corners.
    const slot = (x: number, reach: number) => reach * (1 - ((x - side * eyeX) / 0.0135) ** 2);
    const lash = (x: number, y: number) => y - slot(x, up);
    scene
      .body('lid', 0, (x, y, z) => {
        const own = skin(x, y, z);
        const far = lash(x, y);
        // Darkens a strip up to 0.0014 above the upper lid's edge as lashes; the rest of the lid
        // has the colour of the skin around it.
        return far > -0.0002 && far < 0.0014
          ? { ...own, c: blend(own.c, [0.07, 0.05, 0.04], female ? 0.95 : 0.7) }
          : own;
      })
      .add(ell([side * eyeX, 0, eyeZ], [eyeSize + 0.0013, eyeSize + 0.0011, eyeSize + 0.0014]))
      .clip((x, y, z) => (z > eyeZ ? Math.min(slot(x, up) - y, y + slot(x, down)) : -1));
  }
}

function growHair(scene: Bust, look: Person): void {
  const { hairStyle, hat } = look;
  // Greying starts past age 0.55: at 0.8 the colour has gone 0.4 of the way to grey.
  const colour = blend(tint(look.hair), [0.62, 0.62, 0.6], Math.max(0, look.age - 0.55) * 1.6);
  const material = hair(colour, hairStyle === 'curly' ? 0.6 : 1, hairStyle === 'long' ? 3 : 1);
  if (hairStyle !== 'none' && hat !== 'hood') {
    const extra = { crew: 0.0012, receding: 0.003, short: 0.005, messy: 0.009, curly: 0.012, long: 0.006, bun: 0.004 }[
      hairStyle
    ];
    const line = hairline(look);
    // Under a hat the hair is at most 0.003 thick. Its half-width of 0.0785 then stays within the
    // 0.079 from which the domes of putOnHat start.
    const thick = hat === 'none' ? extra : Math.min(extra, 0.003);
    // The shell is thinned by 0.00585 right at the hairline and by nothing from 0.013 above it, so
    // the hair tapers into the skin instead of ending in a step.
    const shell = scene
      .body('hair', 0, material)
      .add(ell([0, 0.031, -0.0175], [0.0755 + thick, 0.0885 + thick * 1.3, 0.0965 + thick]))
      .clip(line)
      .thin((x, y, z) => Math.max(0, 0.013 + line(x, y, z)) * 0.45);
    if (hairStyle === 'messy') shell.disp(0.0065, 60, 45, 2);
    else if (hairStyle === 'curly') shell.disp(0.006, 95, 95, 2);
    else shell.disp(0.0014, 160, 50, 2);
    if (hairStyle === 'long')
      scene
        .body('locks', 0, material)
        .both((side) => rod([side * 0.071, 0.02, -0.022], [side * 0.08, -0.15, -0.012], 0.02, 0.026))
        .add(ell([0, -0.05, -0.075], [0.08, 0.11, 0.04]), 0.03)
        .disp(0.004, 110, 14, 2);
    if (hairStyle === 'bun' && hat === 'none')
      scene
        .body('bun', 0, material)
        .add(ell([0, 0.115, -0.055], [0.036, 0.03, 0.036]))
        .disp(0.002, 160, 60, 2);
  }
  // Runs even when the hair was skipped, because bald and hooded people can have beards.
  growBeard(scene, look, hair(blend(colour, [0.3, 0.2, 0.13], 0.2), 1, 2));
}

function growBeard(scene: Bust, { beard }: Person, material: Material): void {
  // Stubble needs no body of its own, as skinOf has painted it already.
  if (beard === 'none' || beard === 'stubble') return;
  if (beard !== 'goatee')
    scene
      .body('moustache', 0, material)
      .both((side) => rod([side * 0.003, -0.0515, 0.0945], [side * 0.029, -0.0655, 0.077], 0.0056, 0.0036), 0.003)
      .disp(0.0012, 260, 90, 2);
  if (beard === 'moustache') return;
  const body = scene.body('beard', 0, material);
  const bush = { goatee: 0, short: 0.001, full: 0.007, long: 0.009 }[beard];
  if (beard === 'goatee') body.add(ell([0, -0.097, 0.064], [0.021, 0.022, 0.0145]));
  else {
    // The first clip sets the upper edge, at -0.038 in the middle and -0.007 at x 0.05, rising
    // further behind z 0.03 towards the ears. The second removes what lies behind z -0.012.
    body
      .add(ell([0, -0.062, 0.02], [0.0625 + bush * 0.6, 0.0545 + bush, 0.0645 + bush]))
      .clip((x, y, z) => y + 0.038 - Math.abs(x) * 0.62 - Math.max(0, 0.03 - z) * 1.1)
      .clip((_x, _y, z) => -0.012 - z);
    if (beard !== 'short') body.add(ell([0, -0.112, 0.045], [0.044, 0.036, 0.033]), 0.03);
    if (beard === 'long') body.add(ell([0, -0.152, 0.05], [0.036, 0.06, 0.026]), 0.03);
  }
  // Opens the beard at the mouth, which it would otherwise grow over. Bushier styles also get a
  // rougher surface.
  body.sub(ell([0, mouthY - 0.001, 0.102], [0.022, 0.0066, 0.03]), 0.005).disp(0.0018 + bush * 0.28, 130, 46, 2);
}

function putOnHat(scene: Bust, look: Person): void {
  const colour = tint(look.hatColour);
  const dark: Vec = [colour[0] * 0.6, colour[1] * 0.6, colour[2] * 0.6];
  const cloth = fabric({ color: colour, folds: true });
  // Upper part of an ellipsoid that is grow larger than the basic head cover. The rim lies at from
  // in front and sinks behind: the beanie's goes from 0.045 down to 0.02 at z -0.1.
  const dome = (name: string, material: Material, grow: number, from: number, back = 0.25) =>
    scene
      .body(name, 0, material)
      .add(ell([0, 0.036, -0.017], [0.079 + grow, 0.092 + grow, 0.1 + grow]))
      .clip((_x, y, z) => from + Math.min(0, z) * back - y);
  // A table of builders, of which just the chosen one runs at the end. Its type demands an entry
  // for each kind of hat, so a new kind won't compile until it has one.
  const hats: Record<Person['hat'], () => void> = {
    none: () => {},
    beanie: () => {
      const knit = fabric({ color: colour, knit: true });
      dome('beanie', knit, 0.005, 0.045);
      band(scene, 0, knit, 'fold', 0.036, 0.064, 0.0905, 0.07).disp(0.001, 80, 20, 1);
    },
    cap: () => {
      dome('cap', cloth, 0.004, 0.05, 0.1).disp(0.001, 40, 40, 1);
      // The parabola in the first clip bends the visor down at the sides: its top lies at 0.0535
      // in the middle and 0.043 at x 0.05.
      scene
        .body('visor', 0, fabric({ color: dark }))
        .add(ell([0, 0.0495, 0.092], [0.058, 0.0075, 0.05]))
        .clip((x, y) => y - 0.0535 + x * x * 4.2)
        .clip((_x, _y, z) => 0.05 - z);
    },
    captain: () => {
      scene
        .body('crown', 0, cloth)
        .add(ell([0, 0.105, 0], [0.104, 0.03, 0.106]))
        .disp(0.0012, 40, 40, 1);
      band(scene, 0, plain([0.08, 0.08, 0.09], 0.2, 20), 'rim', 0.05, 0.092, 0.091, 0.07);
      scene
        .body('peak', 0, plain([0.05, 0.05, 0.055], 0.5, 30))
        .add(ell([0, 0.052, 0.09], [0.056, 0.007, 0.036]))
        .clip((x, y) => y - 0.056 + x * x * 5);
      scene.body('badge', 0, plain([0.85, 0.66, 0.25], 0.6, 24)).add(ell([0, 0.074, 0.088], [0.011, 0.011, 0.005]));
    },
    hood: () => void hood(scene, look, cloth),
    ushanka: () => {
      const fur = hair(colour, 0.4, 1);
      dome('top', leather(dark, 0.3), 0.008, 0.06);
      scene
        .body('fur', 0, fur)
        .add(ell([0, 0.072, 0.074], [0.062, 0.028, 0.024]))
        .both((side) => ell([side * 0.089, 0.01, -0.01], [0.018, 0.062, 0.042]), 0.01)
        .add(ell([0, 0.04, -0.104], [0.07, 0.05, 0.024]), 0.02)
        .disp(0.006, 140, 140, 2);
    },
    helmet: () => {
      // The helmet gets a patterned cloth cover when the outfit is camo, and bare plate otherwise.
      const cover = look.outfit === 'camo' ? fabric({ color: colour, camo: [dark, [0.2, 0.2, 0.14]] }) : plate(colour);
      dome('helmet', cover, 0.014, 0.036, 0.35);
      band(scene, 0, plain(dark), 'rim', 0.03, 0.042, 0.098, 0.08);
      scene
        .body('strap', 0, leather([0.14, 0.12, 0.09]))
        .both((side) => rod([side * 0.08, 0.03, 0.004], [side * 0.03, -0.106, 0.04], 0.004), 0.004);
    },
    beret: () => {
      scene
        .body('beret', 0, cloth)
        .add(ell([0.016, 0.094, 0], [0.1, 0.03, 0.1]))
        .disp(0.0015, 30, 30, 1);
      band(scene, 0, leather(dark), 'rim', 0.055, 0.07, 0.088, 0.07);
    },
    boonie: () => {
      dome('boonie', cloth, 0.005, 0.05, 0).disp(0.001, 50, 50, 1);
      scene
        .body('brim', 0, cloth)
        .add(ell([0, 0.046, -0.006], [0.142, 0.0085, 0.145]))
        .disp(0.004, 14, 14, 1);
    },
    bandana: () => {
      dome('bandana', fabric({ color: colour, camo: [dark, dark] }), 0.002, 0.052).disp(0.0012, 60, 60, 1);
    },
    kerchief: () => {
      scene
        .body('kerchief', 0, fabric({ color: colour, camo: [tint(look.trim), tint(look.trim)], folds: true }))
        .add(ell([0, 0.028, -0.02], [0.086, 0.1, 0.106]))
        .add(ell([0, -0.07, -0.02], [0.07, 0.05, 0.07]), 0.05)
        .sub(ell([0, -0.018, 0.1], [0.062, 0.078, 0.08]), 0.01)
        .disp(0.002, 40, 25, 1);
      scene
        .body('knot', 0, fabric({ color: colour }))
        .add(ell([0, -0.122, 0.05], [0.018, 0.014, 0.014]))
        .both((side) => rod([0, -0.125, 0.05], [side * 0.03, -0.165, 0.06], 0.007, 0.012), 0.006);
    },
  };
  hats[look.hat]();
}

function putOnFace(scene: Bust, look: Person): void {
  const frameTone = plain([0.08, 0.07, 0.06], 0.5, 24);
  if (look.glasses === 'round' || look.glasses === 'dark') {
    scene
      .body('rims', 0, frameTone)
      .both((side) => ({ ...flatRing(side * eyeX, -0.001, 0.0905, 0.0185, 0.0016) }))
      .add(rod([-0.013, 0.003, 0.0935], [0.013, 0.003, 0.0935], 0.0013))
      .both((side) => rod([side * 0.05, 0.003, 0.089], [side * 0.08, 0.004, -0.004], 0.0013));
    if (look.glasses === 'dark')
      scene
        .body('lenses', 0, plain([0.03, 0.035, 0.04], 0.9, 40))
        .both((side) => ell([side * eyeX, -0.001, 0.09], [0.0182, 0.0182, 0.0025]));
  }
  if (look.glasses === 'patch') {
    scene.body('patch', 0, leather([0.07, 0.06, 0.05])).add(ell([eyeX, -0.001, 0.077], [0.021, 0.0175, 0.011]));
    scene
      .body('string', 0, leather([0.07, 0.06, 0.05]))
      .add(rod([0.046, 0.01, 0.074], [0.07, 0.028, 0.02], 0.0018))
      .add(rod([0.018, 0.012, 0.0845], [-0.05, 0.054, 0.064], 0.0018));
  }
  if (look.glasses === 'goggles') {
    // The goggles are worn up on the forehead, at y 0.062, clear of the eyes. Over a hat the strap
    // widens from 0.083 to 0.094 so that it isn't buried in the cloth.
    const strap = band(
      scene,
      0,
      leather([0.16, 0.14, 0.12]),
      'strap',
      0.054,
      0.07,
      look.hat === 'none' ? 0.083 : 0.094,
      0.07,
    );
    strap.disp(0.0005, 40, 40, 1);
    scene
      .body('goggles', 0, leather([0.12, 0.1, 0.09]))
      .both((side) => ell([side * 0.028, 0.062, 0.088], [0.025, 0.019, 0.014]), 0.006);
    scene
      .body('glass', 0, plain([0.22, 0.3, 0.3], 0.9, 40))
      .both((side) => ell([side * 0.028, 0.0625, 0.0985], [0.019, 0.0135, 0.0065]));
  }
  if (look.headset) {
    scene
      .body('headset', 0, plain([0.1, 0.1, 0.1], 0.3, 20))
      .both((side) => ell([side * 0.089, -0.002, -0.008], [0.013, 0.029, 0.026]))
      .add(rod([-0.09, -0.02, 0], [-0.028, -0.075, 0.094], 0.0021))
      .add(ell([-0.026, -0.0755, 0.096], [0.0062, 0.005, 0.005]));
  }
  // The upper part of a ring over the head, kept from y 0.012 upwards and made wider when there is
  // a hat to pass over.
  if (look.headset)
    scene
      .body('bow', 0, plain([0.1, 0.1, 0.1], 0.3, 20))
      .add(flatRing(0, 0.026, -0.012, look.hat === 'none' ? 0.0985 : 0.104, 0.0045))
      .clip((_x, y) => 0.012 - y);
  if (look.smokes) {
    scene
      .body('cigarette', 0, plain([0.86, 0.83, 0.76]))
      .add(rod([0.013, -0.067, 0.09], [0.03, -0.071, 0.134], 0.0029));
    scene.body('ember', 0, plain([2.4, 0.8, 0.2])).add(ell([0.0304, -0.071, 0.1365], [0.0031, 0.0031, 0.0031]));
  }
  const masks: Record<Person['mask'], () => void> = {
    none: () => {},
    scarf: () => {
      // The clip sets the scarf's upper edge at -0.02 on the nose and lets it sink to the sides
      // and back: at x 0.07 and z -0.03 it lies near -0.038.
      scene
        .body('scarf', 0, fabric({ color: tint(look.trim), folds: true }))
        .add(ell([0, -0.064, 0.014], [0.069, 0.068, 0.081]))
        .add(ell([0, -0.037, 0.089], [0.0175, 0.02, 0.0225]), 0.034)
        .clip((x, y, z) => y + 0.02 + Math.abs(x) * 0.12 + Math.max(0, 0.02 - z) * 0.2)
        .disp(0.002, 45, 90, 2);
    },
    balaclava: () => {
      // Repeats the main masses of the head a little larger, 0.0785 wide against the skull's
      // 0.0745, and cuts a slot for the eyes. If the head's shapes grow, these must grow too or
      // skin will poke through.
      scene
        .body('balaclava', 0, fabric({ color: tint(look.trim), knit: true, ribs: 90 }))
        .add(ell([0, 0.03, -0.016], [0.0785, 0.0915, 0.0995]))
        .add(ell([0, -0.038, 0.022], [0.07, 0.079, 0.0715]), 0.03)
        .add(ell([0, -0.036, 0.092], [0.016, 0.017, 0.02]), 0.024)
        .both((side) => ell([side * 0.045, -0.024, 0.05], [0.0255, 0.022, 0.0245]), 0.016)
        .add(ell([0, -0.092, 0.056], [0.03, 0.024, 0.0235]), 0.02)
        .add(rod([0, -0.08, -0.01], [0, -0.15, -0.03], 0.056), 0.03)
        .sub(ell([0, 0.004, 0.09], [0.053, 0.0175, 0.034]), 0.006);
    },
    respirator: () => {
      scene
        .body('respirator', 0, plain([0.16, 0.17, 0.17], 0.25, 18))
        .add(ell([0, -0.05, 0.086], [0.035, 0.037, 0.031]))
        .both((side) => ell([side * 0.036, -0.066, 0.088], [0.02, 0.02, 0.014]), 0.006)
        .both((side) => rod([side * 0.03, -0.045, 0.082], [side * 0.078, -0.01, 0.0], 0.0036));
      scene
        .body('filters', 0, plate([0.42, 0.4, 0.34], 900))
        .both((side) => ell([side * 0.041, -0.067, 0.099], [0.0165, 0.0165, 0.008]));
    },
    gas: () => {
      // Stands in for the whole face, since buildHead stops at the bare skull for this mask.
      scene
        .body('mask', 0, plain([0.15, 0.17, 0.14], 0.3, 16))
        .add(ell([0, -0.008, 0.008], [0.0785, 0.094, 0.088]))
        .add(ell([0, -0.055, 0.078], [0.032, 0.034, 0.03]), 0.03);
      scene
        .body('eyepieces', 0, plate([0.4, 0.4, 0.38]))
        .both((side) => flatRing(side * 0.034, 0.004, 0.0865, 0.0215, 0.0036));
      scene
        .body('glass', 0, plain([0.05, 0.075, 0.07], 1, 50))
        .both((side) => ell([side * 0.034, 0.004, 0.0845], [0.0205, 0.0205, 0.0055]));
      scene.body('canister', 0, plate([0.28, 0.31, 0.24], 700)).add(rod([0, -0.07, 0.105], [0, -0.084, 0.128], 0.0265));
    },
  };
  masks[look.mask]();
}

/** A ring seen from the front. */
function flatRing(cx: number, cy: number, cz: number, radius: number, thick: number) {
  // A solid given by its distance function, negative inside. With radius 0.0185 and thickness
  // 0.0016, a point on the ring's centre line gives -0.0016, and reach is 0.0201, the furthest the
  // solid extends from its middle.
  return {
    middle: [cx, cy, cz] as Vec,
    reach: radius + thick,
    distance: (x: number, y: number, z: number) => Math.hypot(Math.hypot(x - cx, y - cy) - radius, z - cz) - thick,
  };
}

function dress(scene: Bust, look: Person): void {
  const { outfit, female, weight } = look;
  const colour = tint(look.colour);
  const trim = tint(look.trim);
  const dark: Vec = [colour[0] * 0.62, colour[1] * 0.62, colour[2] * 0.6];
  const wide = (female ? 0.165 : 0.192) + weight * 0.015;
  const cloth: Material =
    outfit === 'leather'
      ? leather(colour, 0.8)
      : outfit === 'camo'
        ? fabric({ color: colour, camo: [dark, trim], folds: true })
        : outfit === 'sweater'
          ? fabric({ color: colour, knit: true, ribs: 120, folds: true })
          : outfit === 'striped'
            ? stripes(colour, trim)
            : fabric({ color: colour, folds: true });
  const torso = scene
    .body('torso', 1, cloth)
    .add(ell([0, -0.262, -0.03], [wide, 0.1, 0.088]))
    .both((side) => ell([side * (wide - 0.035), -0.245, -0.035], [0.062, 0.066, 0.062]), 0.04)
    .add(rod([0, -0.15, -0.04], [0, -0.19, -0.038], 0.062, 0.1), 0.03)
    .disp(0.004, 20, 12, 2);
  // Cuts the neck opening through which the shirt below shows. The same three outfits are left out
  // in both places, so the two conditions must stay alike.
  if (outfit !== 'striped' && outfit !== 'sweater' && outfit !== 'shawl')
    torso.sub(ell([0, -0.15, 0.06], [0.038, 0.1, 0.06]), 0.01);
  const shirt = outfit === 'lab' ? [0.35, 0.42, 0.5] : outfit === 'coat' ? trim : [0.3, 0.29, 0.26];
  if (outfit !== 'striped' && outfit !== 'sweater' && outfit !== 'shawl')
    scene
      .body('shirt', 1, fabric({ color: shirt as unknown as Vec, knit: outfit === 'coat' }))
      .add(ell([0, -0.25, -0.032], [0.12, 0.1, 0.08]))
      .add(rod([0, -0.14, -0.034], [0, -0.19, -0.034], 0.061, 0.068), 0.02);
  // A hollow shell standing from y -0.185. Its upper edge sinks towards the front, and the last
  // clip opens a V there that widens upwards: with open 0.022 the half-width is 0.022 at the
  // bottom and 0.052 at y -0.145.
  const collar = (material: Material, high: number, open: number) =>
    scene
      .body('collar', 1, material)
      .cut(ell([0, -0.15, -0.03], [0.082, 0.06 + high, 0.082]), ell([0, -0.14, -0.028], [0.07, 0.1, 0.07]))
      .clip((_x, y, z) => Math.max(-0.185 - y, y + 0.135 - high + Math.max(0, z + 0.02) * 0.55))
      .clip((x, y, z) => Math.min(z - 0.01, open + (y + 0.185) * 0.75 - Math.abs(x)))
      .disp(0.0015, 40, 20, 1);
  if (outfit === 'leather' || outfit === 'jacket') collar(cloth, 0.014, 0.022);
  if (outfit === 'coat' || outfit === 'lab') collar(cloth, 0.026, 0.034);
  if (outfit === 'camo') collar(cloth, 0.008, 0.012);
  if (outfit === 'overall') {
    collar(plain([0.14, 0.15, 0.15], 0.2, 14), 0.012, 0);
    scene.body('hose', 1, plain([0.12, 0.12, 0.12], 0.2, 14)).add(ring([0.075, -0.2, 0.03], 0.045, 0.011, 1.2));
  }
  // Closed necks have no collar, so a ring of the same cloth finishes them, thicker for the
  // sweater.
  if (outfit === 'sweater' || outfit === 'striped')
    scene.body('neckline', 1, cloth).add(ring([0, -0.152, -0.03], 0.062, outfit === 'sweater' ? 0.019 : 0.008, 0.16));
  if (outfit === 'shawl')
    scene
      .body('shawl', 1, fabric({ color: trim, camo: [colour, dark], knit: true, ribs: 40 }))
      .add(ell([0, -0.235, -0.02], [wide + 0.012, 0.09, 0.1]))
      .add(rod([0, -0.15, -0.03], [0, -0.2, -0.03], 0.07, 0.1), 0.04)
      .disp(0.007, 26, 16, 2);
  if (outfit === 'vest') {
    const armour = fabric({ color: trim, folds: false });
    scene
      .body('vest', 1, armour)
      .add(block([0, -0.262, 0.035], [0.105, 0.066, 0.034], 0.016, 0, -0.1))
      .both((side) => rod([side * 0.082, -0.2, 0.045], [side * 0.085, -0.172, -0.05], 0.017), 0.012);
    scene
      .body('pouches', 1, fabric({ color: [trim[0] * 0.8, trim[1] * 0.8, trim[2] * 0.8] }))
      .add(block([-0.052, -0.262, 0.078], [0.024, 0.032, 0.013], 0.006))
      .add(block([0.004, -0.262, 0.08], [0.024, 0.032, 0.013], 0.006));
    scene
      .body('radio', 1, plain([0.07, 0.07, 0.07], 0.3, 20))
      .add(block([0.072, -0.225, 0.072], [0.013, 0.026, 0.01], 0.004))
      .add(rod([0.08, -0.2, 0.072], [0.084, -0.13, 0.066], 0.003));
  }
  // Two rods on each side make one strap, the first up the chest and the second back over the
  // shoulder.
  if (look.straps)
    scene
      .body('straps', 1, leather([0.2, 0.15, 0.1]))
      .both((side) => rod([side * 0.098, -0.31, 0.062], [side * 0.1, -0.19, 0.012], 0.011))
      .both((side) => rod([side * 0.1, -0.19, 0.012], [side * 0.1, -0.19, -0.06], 0.011), 0.006);
}

/**
 * One stripe pair takes about 0.019 of height, and the noise shifts it so the lines waver. As a
 * const it exists only once the module has loaded, which suffices because dress is called later.
 */
const stripes =
  (colour: Vec, other: Vec): Material =>
  (x, y, z) => ({
    c: blend(colour, other, smooth(-0.15, 0.15, Math.sin(y * 330 + fbm3(20 * x, 3 * y, 20 * z, 1)))),
    spec: 0.03,
    shin: 8,
  });

/** Somebody from the shoulders up. */
export function buildHuman(look: Person): Bust {
  const { turn, nod, tilt } = look;
  // The shoulders follow 0.35 of the turn and none of the nod or tilt: at a turn of 0.6 they turn
  // by 0.21.
  const scene = new Bust([new Frame([0, 0, 0], nod, turn, tilt), new Frame([0, 0, 0], 0, turn * 0.35, 0)], look.tone);
  const skin = skinOf(look);
  buildHead(scene, look, skin);
  // These two masks enclose the head, so hair and beard are left out lest they stick through.
  if (look.mask !== 'balaclava' && look.mask !== 'gas') growHair(scene, look);
  putOnHat(scene, look);
  putOnFace(scene, look);
  dress(scene, look);
  return scene;
}

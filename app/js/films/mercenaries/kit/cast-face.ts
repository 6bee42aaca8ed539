/*
 * Builds the head meshes of the cast: the skull behind the face, and a face whose shape follows an
 * expression. The expression is first turned into muscle values, and skin, mouth, eyes, brows and
 * seams all take their shape from those same values, so they move together. Places on the head are
 * given as yaw and pitch, with yaw 0 at the front, and are turned into points by the skin
 * functions. The face is made of an upper and a lower sheet that part at the mouth, with the
 * inside of the mouth set between them. Faces that need the same mesh can be recognised by a key,
 * which rounds the opening of the mouth to steps.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { HEAD, type Palette } from './cast-measures.ts';
import {
  above,
  below,
  columns,
  corner,
  dropped,
  eyeAt,
  FEATURES,
  type Features,
  faceEdge,
  gauss,
  hinge,
  jawTurn,
  type Muscles,
  mix,
  mouthAt,
  mouthSteps,
  movedAt,
  musclesOf,
  type Paint,
  sheet,
  skinAt,
  smooth,
} from './cast-skin.ts';
import { headPt } from './cast-surface.ts';
import type { CastFace, CastId, HeadShape } from './types.ts';

/** Where a beard grows. */
const beardAt = (yaw: number, pitch: number) => {
  // The result is a weight that depends on the size of yaw alone, so both cheeks match. Towards
  // the ears the limit of the beard moves up, which makes sideburns. Near the middle a second
  // limit keeps it close to the mouth.
  const ay = Math.abs(yaw);
  const cheek =
    smooth(-0.2, -0.42, pitch - 0.5 * smooth(0.75, 1.25, ay)) *
    (ay > 0.3 ? 1 : smooth(mouthAt + 0.24, mouthAt + 0.18, pitch));
  const mouth = gauss(ay, 0.32) * gauss(pitch - mouthAt, 0.09);
  // The factor 1.15 is more than 1 so that the lips are left fully bare even where the cheek
  // weight is 1: 1 - 1.15 falls below zero and is cut to 0. The last factor fades the beard out at
  // the ears.
  return Math.max(0, cheek - mouth * 1.15) * smooth(1.58, 1.35, ay);
};

/** The whole skin of a head without its face: what lies behind the ears. */
export function buildSkull(b: Builder, cls: CastId, p: Palette): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  // The palette of slinque must have a mask colour, as the skull is cloth there and not skin.
  const skin = readColour(cls === 'slinque' ? p.mask! : p.skin);
  // The same rows as those of the face, or light would fall through between them.
  const pitches = [
    ...below
      .slice(1)
      .reverse()
      .map((d) => mouthAt - d),
    ...above.map((d) => mouthAt + d),
  ];
  b.grid(10, pitches.length - 1, (u, v) => {
    // Goes from one edge of the face around the back to the other edge. Past the middle of the
    // back the yaw is brought into the negative half: 4 becomes about -2.28.
    const yaw = faceEdge + (2 * Math.PI - 2 * faceEdge) * u;
    // v is a fraction of the rows, and rounding gives back the exact row index despite floating
    // point error.
    const pitch = pitches[Math.round(v * (pitches.length - 1))]!;
    const place = skinAt(h, f, yaw > Math.PI ? yaw - 2 * Math.PI : yaw, pitch);
    // The normal is the gradient of an ellipsoid with the radii of the head, x / rx² and so on, so
    // its length need not be 1.
    return b.vertex(place, [place[0] / h.rx ** 2, place[1] / h.ry ** 2, place[2] / h.rz ** 2], skin, u, v);
  });
  // The mask covers the ears, so none are built.
  if (cls === 'slinque') return;
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(h, side * 1.6, 0.02);
    b.push(M4.translate(x + side * 0.004, y, z), M4.rotY(side * 0.42), M4.rotZ(-side * 0.1));
    b.ellipsoid(0.01, 0.031, 0.02, 8, 5, shade(p.skin, 0.97));
    // The darker hollow is smaller than the ear but set outwards. It reaches 0.005 + 0.0075 =
    // 0.0125 against the ear's 0.01, and so shows on the outer side.
    b.at(side * 0.005, 0.001, 0.004, () => b.ellipsoid(0.0075, 0.019, 0.011, 5, 3, shade(p.skin, 0.74)));
    b.pop();
  }
}

function addEye(b: Builder, cls: CastId, side: 1 | -1, m: Muscles, skin: Paint): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const r = 0.0205 * f.eyes;
  const [x, y, z] = skinAt(h, f, side * eyeAt.yaw, eyeAt.pitch);
  // Paired muscle values hold side 1 at index 0 and side -1 at index 1; the brows use the same
  // order.
  const lift = m.lids[side === 1 ? 0 : 1];
  // Puts the front of the ball 0.0072 before the skin, whatever the size of the eye. Lids and
  // lashes are built in this frame too, which lasts until the final pop.
  b.push(M4.translate(x, y, z - r + 0.0072));
  // A ball whose pole is the middle of its pupil: rings of one colour stay round.
  const rings = [
    0,
    0.2 * m.pupil,
    0.2 * m.pupil,
    0.43 * (0.6 + 0.4 * m.pupil),
    0.43 * (0.6 + 0.4 * m.pupil),
    0.95,
    1.55,
  ];
  const [iris, white] = [readColour(f.iris), [0.96, 0.94, 0.9, 0.12]];
  const tones = [
    [0.03, 0.03, 0.04, 0],
    [0.03, 0.03, 0.04, 0],
    iris,
    mix(iris, [0.1, 0.1, 0.12, 0], 0.3),
    white,
    white,
    white,
  ];
  // The sign of the side mirrors the turn, and for the tilt it sends one eye up and the other down
  // when they stray.
  b.push(M4.rotY(side * m.astray - side * 0.04), M4.rotX(side * m.astray * 0.6));
  b.grid(12, rings.length - 1, (u, v) => {
    // Rows run from the outermost ring to the pole. Turning them round would also reverse the
    // facing of the triangles.
    const at = rings.length - 1 - Math.round(v * (rings.length - 1));
    const [far, turn] = [rings[at]!, u * 2 * Math.PI];
    const out: V = [Math.sin(far) * Math.sin(turn), Math.sin(far) * Math.cos(turn), Math.cos(far)];
    return b.vertex(V3.mul(out, r), out, tones[at]!, u, v);
  });
  // The glint has the same offset in both eyes, not a mirrored one, as if from one light. It is
  // placed before the pop and so turns with the ball.
  b.at(0.004, 0.0055, r * 0.945, () => K.discXY(b, 0, 0, 0.0006, 0.0023, 7, [1, 1, 1, 1]));
  b.pop();
  const lid = (from: (a: number) => number, to: number, size: number, paint: Paint) => {
    // A strip of a slightly larger ball, from the open edge to a fixed height behind the skin. The
    // row at the edge is darker and draws the rim of the lid.
    b.grid(9, 3, (u, v) => {
      const a = (u - 0.5) * 2.9;
      const edge = from(a);
      const up = edge + (to - edge) * v;
      const out: V = [Math.sin(a) * Math.cos(up), Math.sin(up), Math.cos(a) * Math.cos(up)];
      return b.vertex(V3.mul(out, r * size), out, v === 0 ? mix(paint, [0.1, 0.06, 0.05, 0], 0.62) : paint, u, v);
    });
  };
  const slant = (a: number) => m.slant * Math.sin(a) * side;
  // The edge is highest in the middle, where it has the full lift, and sinks to about 0.43 of it
  // at the ends of the lid. The slant raises one corner and lowers the other.
  const upper = (a: number) => lift * (0.35 + 0.65 * Math.cos(a)) + slant(a);
  // Lashes: one sees from afar whether eyes are open.
  const lash = Array.from({ length: 8 }, (_, at) => {
    const a = (at / 7 - 0.5) * 2.3;
    const up = upper(a);
    // The lashes follow the edge of the upper lid. Their radius factor 1.105 lies just outside the
    // lid's 1.1; the lower lid, at 1.085, stays beneath the upper.
    return V3.mul([Math.sin(a) * Math.cos(up), Math.sin(up), Math.cos(a) * Math.cos(up)], r * 1.105);
  });
  K.tube(
    b,
    lash,
    lash.map((_, at) => 0.0006 + 0.0012 * Math.sin((at / 7) * Math.PI)),
    4,
    [0.13, 0.08, 0.07, 0],
  );
  lid(upper, 1.5, 1.1, mix(skin, [0.4, 0.2, 0.15, 0], 0.16));
  lid((a) => m.lower * (0.45 + 0.55 * Math.cos(a)) + slant(a) * 0.2, -1.5, 1.085, mix(skin, [0.4, 0.2, 0.15, 0], 0.1));
  b.pop();
}

function addBrow(b: Builder, cls: CastId, side: 1 | -1, m: Muscles, colour: number): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const raise = m.brow[side === 1 ? 0 : 1];
  const points = [0.1, 0.24, 0.4, 0.56, 0.7].map((yaw, at) => {
    const u = at / 4;
    // The tilt turns the brow about a point at u = 0.42. At tilt 1 the inner end sinks by about
    // 0.14 and the outer one rises by about 0.20.
    const pitch = 0.44 + raise * 0.13 + m.tilt * (u - 0.42) * 0.34 + 0.05 * Math.sin(u * 2.6);
    return V3.mul(skinAt(h, f, side * yaw, pitch), 1.018);
  });
  const k = f.browSize * 0.0062;
  // One radius for each of the five points, thick near the nose and thin at the temple.
  K.tube(b, points, [k * 0.9, k * 1.1, k, k * 0.75, k * 0.35], 6, colour);
}

function addNose(b: Builder, cls: CastId, skin: number, isCovered = false): void {
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const [long, wide, hang] = f.nose;
  const [top, low] = [skinAt(h, f, 0, 0.2), skinAt(h, f, 0, -0.24)];
  const tip: V = [0, low[1] - 0.004 * hang, low[2] + 0.017 * long];
  // Halfway between root and tip, pushed forwards for a long nose. At a length of 0.8 the profile
  // is straight; at 1.3 with hang 1 the hump is 0.003.
  const bridge = V3.add(V3.lerp(top, tip, 0.5), [0, 0, 0.003 * (long - 0.8) * (1 + hang)]);
  const paint = shade(skin, 1.01);
  const under: V = [0, tip[1] - 0.009, tip[2] - 0.02 * long];
  K.tube(
    b,
    [V3.sub(top, [0, 0, 0.007]), bridge, tip, under],
    [0.007 * wide, 0.0105 * wide, 0.0145 * wide, 0.007 * wide],
    10,
    paint,
  );
  const flush = isCovered ? paint : mix(readColour(paint), [0.85, 0.35, 0.28, 0], 0.18);
  b.at(...tip, () => b.ellipsoid(0.0142 * wide, 0.0125, 0.0135, 9, 6, flush));
  // Under cloth the nose is a plain shape without nostrils or reddened tip.
  if (isCovered) return;
  for (const side of [-1, 1])
    b.at(side * 0.0115 * wide, tip[1] - 0.0015, tip[2] - 0.011, () =>
      b.ellipsoid(0.0088 * wide, 0.0082, 0.0105, 7, 4, paint),
    );
}

function addMouth(b: Builder, h: HeadShape, f: Features, m: Muscles): void {
  // The tolerance keeps the columns at the corners of the mouth, which a rounding error could
  // otherwise drop.
  const line = columns.filter((yaw) => Math.abs(yaw) <= corner + 1e-6);
  // Both lips lie at the same yaw and pitch and differ only in the flag for the lower side. They
  // have equally many points, which the code below relies on when it pairs them by index.
  const lips = [false, true].map((lower) => line.map((yaw) => movedAt(h, f, m, yaw, mouthAt, lower)));
  const [upper, lower] = lips as [V[], V[]];
  // Going deeper also narrows the mouth: at 0.014 it keeps 0.916 of its width, at 0.05 only 0.7.
  const inner = (place: V, deep: number): V => [place[0] * (1 - deep * 6), place[1], place[2] - deep];
  const back = upper.map((place, at) => inner(V3.lerp(place, lower[at]!, 0.5), 0.05));
  const dark: Paint[] = [
    [0.34, 0.1, 0.1, 0.2],
    [0.24, 0.06, 0.07, 0.25],
    [0.1, 0.02, 0.03, 0.3],
    [0.24, 0.06, 0.07, 0.25],
    [0.34, 0.1, 0.1, 0.2],
  ];
  // One sheet from the lower lip through the back of the mouth to the upper lip. Its five rows
  // match the five dark tones, the darkest lying deepest.
  sheet(
    b,
    [lower, lower.map((place) => inner(place, 0.014)), back, upper.map((place) => inner(place, 0.014)), upper],
    (row) => dark[row]!,
  );
  if (m.jaw < 0.12 && m.bare < 0.3) {
    // A nearly closed mouth would hardly show, so a thin line is drawn between the lips, lifted
    // 0.0004 off them and thickest in the middle.
    const seam = upper.map((place, at) => V3.add(V3.lerp(place, lower[at]!, 0.5), [0, 0, 0.0004]));
    K.tube(
      b,
      seam,
      seam.map((_, at) => 0.0007 + 0.0009 * Math.sin((at / (seam.length - 1)) * Math.PI)),
      4,
      [0.3, 0.1, 0.1, 0],
    );
  }
  // Teeth belong to the skull and to the jaw, not to the lips.
  const gums = { ...m, bare: 0, smile: 0, smirk: 0, round: 0, jaw: 0 };
  const angle = m.jaw * jawTurn;
  const row = (low: number, high: number, turn: number, tone: number) => {
    const arch = line.slice(1, -1).map((yaw) => movedAt(h, f, gums, yaw * 0.94, mouthAt, false));
    const at = (drop: number) =>
      arch.map(([x, y, z]): V => {
        // The arch is narrower than the lips and set behind them, so the teeth do not poke
        // through.
        const place: V = [x * 0.94, y + drop, z - 0.0065];
        return turn ? dropped(place, turn) : place;
      });
    sheet(b, [at(low), at(high)], (_, column) => {
      // Every second column is slightly darker, which hints at single teeth.
      const k = column % 2 ? 0.94 : 1;
      return [0.96 * k * tone, 0.94 * k * tone, 0.86 * k * tone, 0.1];
    });
  };
  if (m.jaw > 0.04 || m.bare > 0.3) {
    // The upper row stays with the skull. The lower one turns with the jaw; when the jaw is shut,
    // a gap of 0.001 is left between them.
    row(-0.0035, 0.0085, 0, 1);
    row(-0.0105, -0.0045, angle, 0.93);
  }
  if (m.jaw > 0.2) {
    // It lies in the jaw and goes with it.
    const [, y, z] = skinAt(h, f, 0, mouthAt);
    // Moves to the hinge, turns there and then moves out to the tongue, so that it swings around
    // the hinge like the lower teeth. The place comes from the skin at rest, or the opening would
    // count twice.
    b.push(M4.translate(...hinge), M4.rotX(angle), M4.translate(0, y - hinge[1] - 0.008, z - hinge[2] - 0.036));
    b.ellipsoid(0.019, 0.007, 0.024, 9, 6, [0.8, 0.34, 0.34, 0.1]);
    b.pop();
  }
}

/** The cloth mask leaves eyes and mouth free; a seam runs around each hole. */
const holes = (yaw: number, pitch: number) => {
  // Each term is 1 on the edge of an ellipse and less inside it. The smaller one wins, so a point
  // inside either hole counts as open.
  const eye = ((Math.abs(yaw) - eyeAt.yaw) / 0.31) ** 2 + ((pitch - eyeAt.pitch - 0.01) / 0.23) ** 2;
  const mouth = (yaw / 0.56) ** 2 + ((pitch - mouthAt) / 0.25) ** 2;
  return Math.min(eye, mouth);
};

export function buildFace(b: Builder, cls: CastId, face: CastFace, p: Palette): void {
  // No face is built for torchel.
  if (cls === 'torchel') return;
  const h = HEAD[cls];
  const f = FEATURES[cls];
  const m = musclesOf(face);
  const skin = readColour(p.skin);
  const lips = mix(skin, [0.66, 0.24, 0.22, 0], 0.42);
  const hair = readColour(p.hair);
  const masked = cls === 'slinque' ? readColour(p.mask!) : undefined;
  const band = face.mask === undefined ? undefined : readColour(face.mask);
  const bearded = face.beard || cls === 'grennik';
  const paint = (yaw: number, pitch: number): Paint => {
    // The order of the tests is the order of the layers: mask, band, lips, beard, then bare skin
    // with its stubble and redness.
    if (masked && holes(yaw, pitch) > 0.86) return masked;
    if (band && Math.abs(pitch - 0.1) < 0.3) return band;
    const d = pitch - mouthAt;
    // Is 1 in the middle and 0 at the corners. The maximum keeps the root valid beyond the
    // corners. With lips at 1 the upper lip reaches 0.105 and the lower 0.12; at the corners both
    // keep 0.02.
    const full = Math.sqrt(Math.max(0, 1 - (yaw / corner) ** 2)) * f.lips;
    const isLip = Math.abs(yaw) <= corner && (d >= 0 ? d < 0.02 + 0.085 * full : d > -0.02 - 0.1 * full);
    if (isLip) return lips;
    const beard = masked ? 0 : beardAt(yaw, pitch);
    if (bearded && beard > 0.01) {
      // Varies the hair colour between 0.7 and 1.1 of itself, mostly along the yaw, which reads as
      // strands.
      const strand = 0.9 + 0.2 * Math.sin(yaw * 47 + pitch * 9);
      return mix(skin, [hair[0] * strand, hair[1] * strand, hair[2] * strand, 0], Math.min(1, beard * 1.4));
    }
    let tone: Paint = mix(skin, [0.3, 0.3, 0.34, 0], f.stubble * 0.42 * beard);
    tone = mix(tone, [0.9, 0.36, 0.3, 0], 0.16 * gauss(Math.abs(yaw) - 0.62, 0.2) * gauss(pitch + 0.2, 0.16));
    return mix(
      tone,
      [0.42, 0.2, 0.18, 0],
      0.22 * gauss(Math.abs(yaw) - eyeAt.yaw, 0.17) * gauss(pitch - eyeAt.pitch, 0.13),
    );
  };
  const place = (yaw: number, pitch: number, lower: boolean): V => {
    const at = movedAt(h, f, m, yaw, pitch, lower);
    if (!bearded) return at;
    const thick =
      0.013 *
      beardAt(yaw, pitch) *
      (1 + 0.16 * Math.sin(yaw * 23) + (cls === 'grennik' ? 0.5 : 0) * smooth(-0.7, -1.1, pitch));
    // The beard is the skin itself, pushed outwards from the centre of the head by its weight. For
    // grennik it thickens further towards the chin.
    return V3.add(at, V3.mul(V3.norm(at), thick));
  };
  const skinSheet = (pitches: readonly number[], lower: boolean) =>
    sheet(
      b,
      pitches.map((pitch) => columns.map((yaw) => place(yaw, pitch, lower))),
      (row, column) => paint(columns[column]!, pitches[row]!),
    );
  skinSheet(
    above.map((d) => mouthAt + d),
    false,
  );
  // The row at the mouth is in both sheets, once with each flag, so they can part there. The
  // reversal keeps the rows running upwards, as in the upper sheet.
  skinSheet(below.map((d) => mouthAt - d).reverse(), true);
  addMouth(b, h, f, m);
  for (const side of [1, -1] as const) {
    if (cls === 'grennik' && side === -1) {
      addPatch(b, h, f);
      continue;
    }
    // Eyelids take the colour of the band if one is worn, since the band is painted across the
    // eyes.
    addEye(b, cls, side, m, band ?? skin);
    // Under cloth one still sees what brows do.
    addBrow(b, cls, side, m, masked ? shade(p.mask!, 0.78) : f.brows);
  }
  addNose(b, cls, masked ? p.mask! : p.skin, !!masked);
  if (masked) addSeams(b, h, f, m, p.mask!);
}

function addPatch(b: Builder, h: HeadShape, f: Features): void {
  const [x, y, z] = skinAt(h, f, -eyeAt.yaw, eyeAt.pitch);
  b.push(M4.translate(x, y, z - 0.002), M4.rotY(-0.35));
  b.ellipsoid(0.026, 0.024, 0.012, 12, 7, 0x16141a);
  b.pop();
  const band = Array.from({ length: 19 }, (_, at) => {
    // The strap starts at the patched eye and goes once around; points 0 and 18 coincide and close
    // it. Its pitch swings between -0.02 and 0.5, so it runs aslant.
    const yaw = -eyeAt.yaw + (at / 18) * 2 * Math.PI;
    return V3.mul(headPt(h, yaw, 0.24 + 0.26 * Math.sin(yaw + 0.35)), 1.02);
  });
  K.tube(
    b,
    band,
    band.map(() => 0.0036),
    5,
    0x16141a,
  );
}

function addSeams(b: Builder, h: HeadShape, f: Features, m: Muscles, mask: number): void {
  const ring = (yaw0: number, pitch0: number, wide: number, high: number) => {
    const points = Array.from({ length: 21 }, (_, at) => {
      const a = (at / 20) * 2 * Math.PI;
      const [yaw, pitch] = [yaw0 + wide * Math.sin(a), pitch0 + high * Math.cos(a)];
      // Points below the mouth line move with the jaw, so the ring around the mouth stretches as
      // it opens.
      return V3.mul(movedAt(h, f, m, yaw, pitch, pitch < mouthAt), 1.006);
    });
    K.tube(
      b,
      points,
      points.map(() => 0.0056),
      5,
      shade(mask, 0.8),
    );
  };
  // The rings lie close to where the paint changes from skin to cloth. That limit, 0.86, is a
  // squared distance: its root 0.927 times 0.31 is about 0.29.
  for (const side of [-1, 1]) ring(side * eyeAt.yaw, eyeAt.pitch + 0.01, 0.29, 0.215);
  ring(0, mouthAt, 0.53, 0.235);
}

/** A face whose mesh can stand for another: its opening in steps, its words in order. */
export function faceKey(
  cls: CastId,
  team: string,
  { mouth, open, eyes, brows, beard, mask }: CastFace,
): [string, number | undefined] {
  // Limits the opening to 0 to 1 and rounds it. With five steps, 0.6 would become step 2, an
  // opening of 0.5. An absent opening stays absent.
  const step = open === undefined ? undefined : Math.round(Math.max(0, Math.min(1, open)) * (mouthSteps - 1));
  // The rounded opening comes back with the key. The mesh should be built from it, as faces with
  // different openings can share one key.
  return [
    `${cls} ${team} ${mouth} ${step} ${eyes} ${brows} ${beard} ${mask}`,
    step === undefined ? undefined : step / (mouthSteps - 1),
  ];
}

/*
 * Draws a figure on two legs from a model, which tells its colours and gear, and a pose, which
 * tells where its joints are. drawBiped goes through legs, clothes, trunk, arms, head and what the
 * hands hold, and leaves the larger parts to functions of their own. They all give limbs, balls,
 * polygons and marks to the same body and keep no state. from and between reckon places in the
 * figure's own space, and the beasts use them too.
 */
import type { Body, Joint } from './body.ts';
import { drawShield, drawWeapon } from './gear.ts';
import type { FigureModel } from './models.ts';
import type { Posed, Side } from './poses.ts';
import { additive, clear, INK, line, oval, poly, shade } from './shapes.ts';

/**
 * The shifts go ahead, aside and up. A new joint is returned, so the joints of the pose are never
 * changed.
 */
export const from = ([x, y, z]: Joint, dx: number, dy: number, dz: number): Joint => [x + dx, y + dy, z + dz];
/**
 * 0 gives a and 1 gives b. The share is not clamped, and a greater one runs on beyond b, as the
 * top rib below does with 1.05.
 */
export const between = (a: Joint, b: Joint, share: number): Joint => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

/** A figure on two legs, limb by limb. */
export function drawBiped(body: Body, model: FigureModel, posed: Posed): void {
  // bob does more than lift: multiplied by 60 it also drives the sine of tail and wings.
  const { joints: J, bob, drawn } = posed;
  const { wide } = model;
  for (const side of [J.left, J.right]) leg(body, model, side);
  const isBare = model.isBones;
  if (model.isWoven) spiderLegs(body, J.chest, bob, model.legs);
  if (model.robe) {
    // The hem hangs midway between the feet and just above the lower one, so the robe follows the
    // stride. With a robe the skirt is not drawn.
    const hem: Joint = [(J.left.foot[0] + J.right.foot[0]) / 2, 0, Math.min(J.left.foot[2], J.right.foot[2]) + 0.05];
    body.limb(J.pelvis, hem, 0.16 * wide, 0.25 * wide, model.robe, 0.12);
    body.limb(from(hem, 0, 0, 0.02), from(hem, 0, 0, 0.05), 0.255 * wide, 0.25 * wide, shade(model.robe, -0.2), 0.121);
  } else if (model.skirt)
    body.limb(
      J.pelvis,
      between(J.pelvis, between(J.left.foot, J.right.foot, 0.5), 0.42),
      0.16 * wide,
      0.21 * wide,
      model.skirt,
      0.06,
    );
  // Bare bones get a spine and three ribs. A skeleton in a robe takes the full trunk of the
  // others, to fill the cloth.
  if (isBare && !model.robe) {
    body.ball(J.pelvis, 0.1, model.legs, 0, { flat: 0.7 });
    body.limb(J.pelvis, J.neck, 0.035, 0.035, model.torso);
    for (const up of [0.25, 0.5, 0.75])
      body.mark(between(J.pelvis, J.chest, up + 0.3), 8, 0.02, (pen, [x, y]) => {
        // A darker copy one lower gives the rib its shadow, so it has to be drawn first.
        oval(pen, shade(model.torso, -0.55), x, y + 1, 0.15 * body.k, 1.6);
        oval(pen, model.torso, x, y, 0.15 * body.k, 1.3);
      });
  } else {
    body.limb(J.pelvis, J.chest, 0.145 * wide, 0.195 * wide, model.torso, 0.04);
    body.mark(J.pelvis, 6, 0.17 * wide, (pen, [x, y]) =>
      oval(pen, 'rgba(30,20,12,.7)', x, y - 1, 0.15 * wide * body.k, 1.7),
    );
    if (model.plate) {
      // Two shells, before and behind the chest, the front one with more gloss.
      body.ball(from(J.chest, 0.07, 0, 0.02), 0.165 * wide, model.torso, 0.12, { gloss: 0.65, flat: 0.92 });
      body.ball(from(J.chest, -0.07, 0, 0.02), 0.165 * wide, model.torso, 0, { gloss: 0.4 });
    }
  }
  if (model.apron)
    body.poly(
      [
        from(J.chest, 0.19 * wide, -0.1, 0.02),
        from(J.chest, 0.19 * wide, 0.1, 0.02),
        from(J.pelvis, 0.24 * wide, 0.16, -0.36),
        from(J.pelvis, 0.24 * wide, -0.16, -0.36),
      ],
      model.apron,
      0.03,
    );
  // The corners go round the edge, left to right above and right to left below. bob moves the
  // lower two in opposite directions, and the cloth sways.
  if (model.cape)
    body.poly(
      [
        from(J.chest, -0.16, -0.19 * wide, 0.14),
        from(J.chest, -0.16, 0.19 * wide, 0.14),
        from(J.pelvis, -0.3 + bob, 0.27 * wide, -0.62),
        from(J.pelvis, -0.3 - bob, -0.27 * wide, -0.62),
      ],
      model.cape,
      -0.1,
      { stroke: shade(model.cape, -0.5) },
    );
  if (model.wings) wings(body, model, from(J.chest, -0.14, 0, 0.08), bob);
  if (model.tail) {
    // The tail swings sideways, and a second piece turns its end upwards again.
    const end = from(J.pelvis, -0.5, Math.sin(bob * 60) * 0.12, -0.3);
    body.limb(from(J.pelvis, -0.12, 0, 0), end, 0.05, 0.025, model.tail);
    body.limb(end, from(end, -0.16, 0, 0.16), 0.025, 0.012, model.tail);
  }
  for (const side of [J.left, J.right]) arm(body, model, side);
  body.limb(J.chest, J.head, isBare ? 0.03 : 0.07, isBare ? 0.03 : 0.07, isBare ? model.torso : model.skin, 0.01);
  drawHead(body, model, J.head);
  // A bow is held in the left hand, anything else in the right. The right hand is handed over once
  // more at the end, whichever holds the weapon.
  if (model.weapon)
    drawWeapon(body, model.weapon, model.wclass === 'bow' ? J.left.hand : J.right.hand, J.tip, drawn, J.right.hand);
  // Claws come in pairs. The left one mirrors the right: if the right tip lies 0.1 farther aside
  // than its hand, the left lies 0.1 the other way, while ahead and up stay the same.
  if (model.wclass === 'claw' && model.weapon)
    drawWeapon(
      body,
      model.weapon,
      J.left.hand,
      from(J.left.hand, J.tip[0] - J.right.hand[0], J.right.hand[1] - J.tip[1], J.tip[2] - J.right.hand[2]),
      0,
      J.left.hand,
    );
  // With a bow the left hand is taken, so the shield is left out.
  if (model.shield && model.wclass !== 'bow') drawShield(body, model.shield, J.left.hand);
}

function leg(
  body: Body,
  { legs, boots, greaves, wide, isBones, robe }: FigureModel,
  { hip, knee, foot, toe }: Side,
): void {
  // Only part of the width reaches the legs: a model 1.5 wide has them 1.15 thick.
  const thick = isBones ? 0.38 : 0.7 + wide * 0.3;
  // Under a robe the leg itself is skipped, and what shows is the foot.
  if (!robe) body.limb(hip, knee, 0.095 * thick, 0.075 * thick, legs);
  if (!robe) body.limb(knee, foot, 0.075 * thick, 0.052 * thick, greaves ?? (isBones ? legs : boots));
  if (isBones) body.ball(knee, 0.045, legs);
  if (greaves) body.ball(knee, 0.075, greaves, 0.02, { gloss: 0.5 });
  body.limb(foot, toe, isBones ? 0.03 : 0.06, isBones ? 0.025 : 0.05, boots);
}

function arm(body: Body, model: FigureModel, { shoulder, elbow, hand }: Side): void {
  const { sleeves, pads, torso, skin, isBones, wide, robe } = model;
  const thick = isBones ? 0.4 : 0.65 + wide * 0.35;
  const sleeve = sleeves ?? (robe ? torso : undefined);
  // Sleeves come first, then the colour of a robe. With neither, the upper arm is clad like the
  // trunk, or bare on models wider than 1.15, and the forearm is bare.
  body.limb(shoulder, elbow, 0.075 * thick, 0.06 * thick, sleeve ?? (wide > 1.15 ? skin : torso), 0.03);
  body.limb(elbow, hand, 0.06 * thick, 0.045 * thick, sleeve ?? skin, 0.03);
  body.ball(hand, isBones ? 0.04 : 0.055 * Math.min(1.3, thick), skin, 0.035);
  if (pads) body.ball(from(shoulder, 0, 0, 0.04), 0.115, pads, 0.07, { gloss: 0.5, flat: 0.85 });
}

/** A pair that beats on the back. */
function wings(body: Body, { wings: colour, scale }: FigureModel, back: Joint, bob: number): void {
  const k = body.k / 38 / scale;
  body.mark(back, 30 * scale * k, -0.05, (pen, [x, y]) => {
    for (const side of [-1, 1]) {
      // Moves just the upper outer corner, by at most 4. Adding the side puts the two wings out of
      // time with each other.
      const flap = 4 * Math.sin(60 * bob + side);
      const size = scale * k;
      poly(
        pen,
        [
          [x, y],
          [x + side * 22 * size, y - 20 * size + flap],
          [x + side * 26 * size, y + 4 * size],
          [x + side * 12 * size, y + 6 * size],
        ],
        colour!,
        { stroke: shade(colour!, -0.5), lw: 0.8 },
      );
    }
  });
}

function spiderLegs(body: Body, chest: Joint, bob: number, colour: string): void {
  for (const side of [-1, 1])
    for (const at of [0, 1]) {
      // Two legs a side rise from the back to knees above the chest: 0.42 for the first, 0.28 for
      // the second. The feet then drop 0.95 from there.
      const knee = from(chest, -0.3 + at * 0.2, side * (0.55 + at * 0.12), 0.42 - at * 0.14 + bob);
      body.limb(from(chest, -0.12, side * 0.08, 0), knee, 0.05, 0.035, colour, -0.04);
      body.limb(knee, from(knee, 0.12, side * 0.28, -0.95), 0.035, 0.012, colour);
    }
}

// ── Heads ──

function drawHead(body: Body, model: FigureModel, head: Joint): void {
  const { skin, hair, cut, beard, hat, eyes, horns, head: kind } = model;
  // A stump is all there is, and the return keeps hair, horns and hat from floating above it.
  if (kind === 'none') {
    body.ball(from(head, 0, 0, -0.13), 0.08, '#5a1418', 0.1, { flat: 0.5 });
    return;
  }
  // Kinds not listed, and models without one, get 0.13.
  const r =
    { skull: 0.115, stone: 0.14, bear: 0.17, wolf: 0.14, goat: 0.13, imp: 0.16, sack: 0.15 }[kind as string] ?? 0.13;
  if (kind === 'stone') body.ball(head, r, skin, 0.03, { flat: 0.8 });
  else body.ball(head, r, skin, 0.03);
  const isBeast = kind === 'wolf' || kind === 'bear' || kind === 'goat';
  if (isBeast) {
    const long = kind === 'wolf' ? 0.24 : 0.18;
    const snout = from(head, long, 0, -0.06);
    body.limb(from(head, 0.06, 0, -0.03), snout, 0.085, kind === 'wolf' ? 0.045 : 0.06, shade(skin, 0.1), 0.05);
    body.ball(from(snout, 0.04, 0, 0.02), 0.026, '#14100e', 0.07);
    // Ears: a goat's hang out to the sides, those of wolf and bear stand up.
    for (const side of [-1, 1] as const)
      body.limb(
        from(head, -0.03, side * 0.09, 0.09),
        from(head, -0.07, side * (kind === 'goat' ? 0.24 : 0.12), kind === 'goat' ? 0.04 : 0.23),
        0.045,
        0.015,
        skin,
        0.03,
      );
  }
  if (kind === 'skull') body.limb(from(head, 0.05, 0, -0.06), from(head, 0.06, 0, -0.11), 0.07, 0.055, skin, 0.04);
  if (kind === 'imp')
    for (const side of [-1, 1] as const)
      body.limb(from(head, -0.02, side * 0.12, 0.02), from(head, -0.06, side * 0.3, 0.12), 0.05, 0.012, skin, 0.03);
  face(body, model, head, r, eyes);
  if (beard) body.limb(from(head, 0.09, 0, -0.07), from(head, 0.12, 0, -0.26), 0.085, 0.035, beard, 0.08);
  if (horns)
    for (const side of [-1, 1] as const) {
      // Horns start higher on a larger head, since the root goes by its radius. They have two
      // pieces; the second bends back on a goat and goes up on others.
      const root = from(head, 0.02, side * 0.09, r * 0.7);
      const middle = from(root, -0.02, side * 0.12, 0.1);
      body.limb(root, middle, 0.036, 0.026, horns, 0.06);
      body.limb(
        middle,
        from(middle, kind === 'goat' ? -0.16 : 0.04, side * 0.02, kind === 'goat' ? 0.02 : 0.14),
        0.026,
        0.007,
        horns,
        0.06,
      );
    }
  // Hood and great helm cover the whole head, and hair would stick out through them. Other hats
  // sit on top of it.
  if (hair && hat?.kind !== 'hood' && hat?.kind !== 'great') drawHair(body, hair, cut, head);
  if (hat) drawHat(body, hat.kind, hat.col, head);
}

function face(body: Body, { skin, head: kind }: FigureModel, head: Joint, r: number, eyes: string | undefined): void {
  for (const side of [-1, 1] as const) {
    // Measured in radii, so the eyes stay on the surface whatever the size: a bear's 0.17 puts
    // them 0.146 ahead.
    const eye = from(head, r * 0.86, side * r * 0.42, r * 0.12);
    // Behind the head nobody sees them.
    if (body.depth(eye) < body.depth(head) + r * 0.25) continue;
    const size = kind === 'skull' ? 1.5 : 1.05;
    body.mark(eye, 4, 0.09, (pen, [x, y]) => {
      // A dark socket comes first. Without a colour for the eyes it is all that is drawn; with
      // one, a pupil and a faint glow lie over it.
      oval(pen, kind === 'skull' || kind === 'sack' ? INK : shade(skin, -0.75), x, y, size, size * 1.1);
      if (!eyes) return;
      oval(pen, eyes, x, y, size * 0.75);
      additive(pen, () => oval(pen, clear(eyes, 0.35), x, y, 2.4));
    });
  }
}

function drawHair(body: Body, hair: string, cut: FigureModel['cut'], head: Joint): void {
  // Larger than a common head but set back, which leaves the face free.
  body.ball(from(head, -0.035, 0, 0.035), 0.145, hair, 0.045, { flat: 0.95 });
  if (cut === 'long') body.limb(from(head, -0.08, 0, 0), from(head, -0.14, 0, -0.36), 0.12, 0.09, hair, 0.01);
  else if (cut === 'braid') {
    // The second piece begins just where this one ends; move both points together or the braid
    // breaks.
    body.limb(from(head, -0.12, 0, 0), from(head, -0.19, 0.03, -0.22), 0.055, 0.045, hair, 0.01);
    body.limb(from(head, -0.19, 0.03, -0.22), from(head, -0.2, 0.06, -0.46), 0.045, 0.02, hair, 0.01);
  } else if (cut === 'bun') body.ball(from(head, -0.14, 0, 0.1), 0.075, hair, 0.03);
  else if (cut === 'wild')
    for (const side of [-1, 0, 1])
      body.limb(
        from(head, -0.06, side * 0.08, 0.03),
        from(head, -0.2, side * 0.16, -0.14 + Math.abs(side) * 0.08),
        0.09,
        0.03,
        hair,
        0.02,
      );
}

function drawHat(body: Body, kind: string, col: string, head: Joint): void {
  // The bowl shared by the brimmed hat and by all kinds that have no branch of their own.
  const cap = (r: number, up: number, gloss = 0.55) =>
    body.ball(from(head, -0.015, 0, up), r, col, 0.1, { gloss, flat: 0.86 });
  if (kind === 'hood') {
    body.ball(from(head, -0.05, 0, 0.03), 0.175, col, 0.02);
    // The edge over the brow; the next limb is the cloth that widens towards the shoulders.
    body.limb(from(head, -0.05, 0, 0.12), from(head, 0.07, 0, 0.11), 0.12, 0.085, col, 0.12);
    body.limb(from(head, -0.08, 0, -0.1), from(head, -0.04, 0, -0.22), 0.14, 0.17, col, -0.02);
  } else if (kind === 'band') {
    body.mark(from(head, 0, 0, 0.07), 8, 0.14, (pen, [x, y]) => {
      // The wide dark line has to come before the narrow bright one, which leaves it showing as a
      // rim. Three studs follow.
      line(pen, shade(col, -0.4), 3.2, [x - 5.4, y], [x, y + 1.6], [x + 5.4, y]);
      line(pen, col, 2, [x - 5.4, y - 0.5], [x, y + 1], [x + 5.4, y - 0.5]);
      for (const dx of [-4.6, 0, 4.6]) oval(pen, shade(col, 0.4), x + dx, y - 2, 1.1);
    });
  } else if (kind === 'brim') {
    // Flattened to about a third, the ball becomes a broad disc, and the crown goes on top.
    body.ball(from(head, 0, 0, 0.08), 0.24, col, 0.09, { flat: 0.36 });
    cap(0.13, 0.15, 0.3);
  } else if (kind === 'kerchief') {
    body.ball(from(head, -0.03, 0, 0.05), 0.155, col, 0.05);
    body.limb(from(head, -0.12, 0, 0), from(head, -0.2, 0, -0.3), 0.08, 0.1, col, -0.02);
  } else {
    // An unknown kind ends here as well and gets a plain bowl. The great helm sits lower than the
    // rest.
    cap(kind === 'cap' ? 0.142 : 0.15, kind === 'great' ? 0.03 : 0.055);
    if (kind === 'great')
      body.limb(from(head, 0.03, 0, 0.02), from(head, 0.05, 0, -0.07), 0.125, 0.1, shade(col, -0.12), 0.13);
    // The slit to see through, drawn over the plate that hides the face.
    if (kind === 'great')
      body.mark(from(head, 0.14, 0, 0.02), 6, 0.16, (pen, [x, y]) => line(pen, INK, 1.6, [x - 3, y], [x + 3, y]));
    if (kind === 'winged')
      for (const side of [-1, 1] as const)
        body.poly(
          [
            from(head, 0.02, side * 0.14, 0.06),
            from(head, -0.12, side * 0.2, 0.34),
            from(head, -0.1, side * 0.16, 0.06),
          ],
          '#f0ecdc',
          0.14,
        );
  }
}

/*
 * Poses creatures and draws them as boxes, balls and cylinders through the renderer, facing
 * positive z with their feet near y = 0. For people the work is split: limbAngles turns animation
 * and fighting state into angles, and drawHuman applies them. The machine, large and beast
 * painters work out their own motion from the creature and the clock. Joints are placed on the
 * renderer's matrix stack `st`, which the painters share, so a push needs its pop on every way
 * out, early returns included. The hat painters rely on the caller having moved the origin to the
 * head.
 */
import { hasEffect, weaponOf } from '../rules/character.ts';
import type { Creature, Look } from '../rules/types.ts';
import { shade } from './mesh.ts';
import type { Renderer } from './renderer.ts';

/**
 * Angles in radians, except `bob`, which is a height added to the upper body. In drawHuman legL
 * goes to side -1 but armL to side 1, so limbs that swing forward together lie on opposite sides
 * of the body.
 */
interface Limbs {
  legL: number;
  legR: number;
  armL: number;
  armR: number;
  armLz: number;
  armRz: number;
  bob: number;
  torso: number;
  head: number;
}

/**
 * Builds the pose in layers: walk or rest first, then a fighting stance, then a short animation,
 * then stun. Later layers overwrite single fields, so their order decides which wins. `n` counts
 * repeated blows or shots and lengthens the window: a swing with n = 3 holds until t = 1.7.
 */
export function limbAngles(c: Creature, { a, t, n = 1 }: Creature['anim'], time: number): Limbs {
  const isWalking = c.moving && !c.dead;
  // The bob below uses the same 1.6 factor, so the body is highest when the legs are furthest
  // apart, twice in a full stride.
  const s = isWalking ? Math.sin(1.6 * c.walkPh) * 0.7 : 0;
  const limbs: Limbs = {
    legL: s,
    legR: -s,
    armL: -0.8 * s,
    armR: 0.8 * s,
    armLz: 0.08,
    armRz: -0.08,
    bob: isWalking ? Math.abs(Math.sin(1.6 * c.walkPh)) * 0.05 : Math.sin(2 * time + c.uid) * 0.012,
    torso: 0,
    head: 0,
  };
  // The dead keep the rest pose; no stance, animation or stun is laid over it.
  if (c.dead) return limbs;
  const weapon = weaponOf(c, 'r');
  const isFighting = c.faction === 'hostile' ? c.aggro : c.target !== null;
  const isShooting = a === 'shoot' && t < 0.5 * n + 0.4;
  // A ranged weapon is levelled while standing in a fight, but on the move only during the shot
  // itself; otherwise the arms go on swinging with the walk.
  if (weapon?.wt === 'ranged' && ((!isWalking && isFighting) || isShooting)) {
    limbs.armR = -1.45;
    if (weapon.two) {
      limbs.armL = -1.3;
      limbs.armLz = -0.45;
    }
    // Recoil restarts every 0.4 of t: the arm kicks up by 0.25 * 0.8 = 0.2 and settles back to the
    // aim 0.25 later.
    if (isShooting) limbs.armR -= Math.max(0, 0.25 - (t % 0.4)) * 0.8;
  } else if (a === 'swing' && t < 0.5 * n + 0.2) {
    // Runs from 0 to 1 over each 0.5 of t. Up to 0.45 the arm rises to -2.6, then it comes down
    // towards 0.3; both formulas give -2.6 at 0.45, so the arm does not jump there.
    const blow = (t % 0.5) / 0.5;
    limbs.armR = blow < 0.45 ? -2.6 * (blow / 0.45) : -2.6 + 2.9 * ((blow - 0.45) / 0.55);
    limbs.torso = blow < 0.45 ? -0.25 : 0.3;
    if (weapon?.two) limbs.armL = limbs.armR * 0.9;
  } else if (!isWalking && isFighting) {
    limbs.armR = -0.7;
    limbs.torso = 0.12;
  }
  // This second chain runs after the stances and replaces their arms or torso. `draw` has no time
  // limit here and holds as long as the animation is set.
  if (a === 'cast' && t < 0.9) {
    limbs.armL = limbs.armR = -1.7 - Math.sin(t * 9) * 0.15;
    limbs.armLz = 0.5;
    limbs.armRz = -0.5;
  } else if (a === 'draw') {
    limbs.armR = -2.75 + Math.sin(time * 22) * 0.05;
    limbs.torso = -0.3;
  } else if (a === 'throw' && t < 0.6) limbs.armR = -2.8 + t * 4.4;
  else if (a === 'use' && t < 0.7) limbs.armR = -1.2;
  else if (a === 'hurt' && t < 0.3) limbs.torso = -0.28;
  if (hasEffect(c, 'stun')) limbs.head = Math.sin(time * 6) * 0.3;
  return limbs;
}

/**
 * Sizes and offsets are measured from the centre of a human head. The Record type demands a
 * painter for every hat that Look allows, so a new kind does not compile until it is added here.
 */
const hats: Readonly<Record<NonNullable<Look['hat']>, (r: Renderer, look: Look) => void>> = {
  cap(r, { top = '#444' }) {
    r.part(0, 0.14, -0.01, 0.36, 0.12, 0.36, shade(top, 0.7));
    r.part(0, 0.09, 0.21, 0.3, 0.03, 0.14, '#1c1c22');
  },
  baker(r) {
    r.cyl(0, 0.24, 0, 0.34, 0.24, 0.34, '#f4f0e8');
    r.ball(0, 0.36, 0, 0.46, 0.22, 0.46, '#ffffff');
  },
  hood(r, { top = '#444' }) {
    r.ball(0, 0.03, -0.05, 0.45, 0.46, 0.42, shade(top, 0.75));
  },
  helmet(r, { trim = '#888' }) {
    r.ball(0, 0.06, -0.01, 0.43, 0.38, 0.43, '#5a5a68');
    r.part(0, 0.03, 0.19, 0.26, 0.07, 0.06, trim, 0.7);
  },
  wide(r, { top = '#444' }) {
    r.cyl(0, 0.13, 0, 0.66, 0.035, 0.66, shade(top, 0.55));
    r.cyl(0, 0.22, 0, 0.34, 0.18, 0.34, shade(top, 0.6));
    r.cyl(0, 0.16, 0, 0.355, 0.05, 0.355, '#c8a048');
  },
  bun(r, { hair = '#444' }) {
    r.ball(0, 0.2, -0.12, 0.2, 0.18, 0.2, hair);
  },
  visor(r) {
    r.part(0, 0.05, 0.15, 0.36, 0.1, 0.1, '#30c0e0', 0.5);
    r.part(0, 0.05, 0, 0.39, 0.05, 0.3, '#28282e');
  },
};

/** Seen from so near that one can read in it; `speaks` moves the mouth. */
function drawFace(
  r: Renderer,
  c: Creature,
  { skin = '#d8a480', hair = '#4a3020', beard }: Look,
  speaks: boolean,
): void {
  const { time } = r;
  // Eyes close for 0.13 out of every 3.6 of time; the uid shifts the moment, so a crowd does not
  // blink in step.
  const isBlinking = (time + c.uid * 1.7) % 3.6 < 0.13;
  // Two sines of unequal speed are multiplied, so the mouth opens between 0 and 1 without an
  // obvious beat.
  const open = speaks ? Math.abs(Math.sin(time * 11) * Math.sin(time * 3.7 + 1)) : 0;
  const raised = speaks ? Math.sin(time * 2.3) * 0.008 : 0;
  for (const side of [-1, 1]) {
    const x = side * 0.068;
    if (!isBlinking) {
      r.part(x, 0.014, 0.15, 0.074, 0.05, 0.014, '#f6f2ea');
      r.part(x, 0.012, 0.157, 0.034, 0.044, 0.012, '#1c1c24');
    } else r.part(x, 0.002, 0.152, 0.07, 0.01, 0.014, shade(skin, 0.55));
    r.part(x, 0.058 + raised, 0.152, 0.08, 0.014, 0.02, shade(hair, 0.8));
  }
  // The beard reaches forward to z = 0.17, so with one the mouth moves out to 0.168 and its front,
  // at 0.175, still shows.
  r.part(0, -0.106, beard ? 0.168 : 0.138, 0.088 - open * 0.02, 0.014 + open * 0.046, 0.014, '#6a2422');
}

/**
 * With `talk` the detailed face is drawn, without it two dark eyes are enough. Legs come before
 * the torso is pushed, so bob and lean leave the feet where they are.
 */
export function drawHuman(r: Renderer, c: Creature, look: Look, limbs: Limbs, talk?: { speaks: boolean }): void {
  const { st } = r;
  const { skin = '#d8a480', hair = '#4a3020', top = '#555', bot = '#333', trim = '#c0a040', fem } = look;
  const leg = (side: number, angle: number) => {
    // The hip sits at 0.78 and the shoe ends 0.78 below it, so a straight leg just touches the
    // floor. Change one and the other must follow.
    st.push()
      .t(side * 0.115, 0.78, 0)
      .rx(-angle);
    r.part(0, -0.34, 0, 0.17, 0.7, 0.2, bot);
    r.part(0, -0.72, 0.05, 0.18, 0.12, 0.3, '#26221f');
    st.pop();
  };
  leg(-1, limbs.legL);
  leg(1, limbs.legR);
  // From here to the last pop everything hangs on the torso: cloak, arms and head bob and lean
  // with it.
  st.push()
    .t(0, 0.76 + limbs.bob, 0)
    .rx(limbs.torso);
  const wide = fem ? 0.38 : 0.46;
  r.taper(0, 0.3, 0, wide, 0.62, 0.27, top);
  if (fem) r.taper(0, -0.04, 0, 0.46, 0.3, 0.36, shade(top, 0.85));
  r.part(0, 0.04, 0, wide * 0.92, 0.08, 0.29, trim);
  if (look.apron) r.part(0, 0.12, 0.16, 0.34, 0.62, 0.03, look.apron);
  // A worn cloak's own colour comes first; the one from the look serves when nothing is worn or no
  // colour is found.
  const cloak = c.equip.cloak ? (r.cloakColour(c.equip.cloak) ?? look.cloak) : look.cloak;
  if (cloak) {
    st.push()
      .t(0, 0.6, -0.15)
      .rx(0.12 + (c.moving ? 0.3 + Math.sin(c.walkPh * 1.6) * 0.08 : 0));
    r.part(0, -0.46, 0, 0.52, 0.94, 0.05, cloak);
    r.part(0, -0.03, 0.08, 0.5, 0.12, 0.24, shade(cloak, 0.85));
    st.pop();
  }
  // The weapon is drawn before the pop, in the arm's frame, so it follows the hand. Side 1 holds
  // slot `l`, side -1 slot `r`.
  const arm = (side: number, angle: number, aside: number) => {
    st.push()
      .t(side * (wide / 2 + 0.05), 0.54, 0)
      .rx(-angle)
      .rz(-aside);
    r.part(0, -0.2, 0, 0.13, 0.44, 0.15, shade(top, 0.88));
    r.part(0, -0.47, 0, 0.11, 0.14, 0.13, skin);
    const id = c.equip[side > 0 ? 'l' : 'r'];
    if (id && !c.dead) r.weapon(id);
    st.pop();
  };
  arm(-1, -limbs.armR, limbs.armRz);
  arm(1, -limbs.armL, limbs.armLz);
  // Moves the origin to the head without a push of its own; face, hair and hat below count on it,
  // and the final pop undoes it with the torso.
  st.t(0, 0.82, 0.01).ry(limbs.head);
  r.ball(0, 0, 0, 0.33, 0.38, 0.34, skin);
  // Hood and helmet enclose the head, and hair would poke through them.
  if (look.hat !== 'hood' && look.hat !== 'helmet') {
    r.ball(0, 0.07, -0.035, 0.37, 0.34, 0.35, hair);
    if (fem) r.part(0, -0.1, -0.15, 0.32, 0.34, 0.1, hair);
  }
  r.part(0, -0.045, 0.175, 0.05, 0.06, 0.04, shade(skin, 0.88));
  if (look.beard) r.part(0, -0.14, 0.11, 0.26, 0.15, 0.12, hair);
  if (talk) drawFace(r, c, look, talk.speaks);
  else for (const side of [-1, 1]) r.part(side * 0.068, 0.012, 0.158, 0.036, 0.05, 0.012, '#18181c');
  if (look.hat) hats[look.hat](r, look);
  st.pop();
}

export function drawMachine(r: Renderer, c: Creature, look: Look, { a, t }: Creature['anim']): void {
  const { st, time } = r;
  const { top = '#8090a0', bot = '#606870', trim = '#3060a0' } = look;
  st.push().t(0, c.moving ? Math.sin(3 * c.walkPh) * 0.02 : 0, 0);
  r.cyl(0, 0.55, 0, 0.5, 0.7, 0.5, top);
  r.ball(0, 0.9, 0, 0.5, 0.36, 0.5, '#b0b0b8');
  r.part(0, 0.95, 0.22, 0.12, 0.1, 0.04, '#3080ff', 0.8 + 0.2 * Math.sin(5 * time));
  r.part(0, 0.55, 0.25, 0.3, 0.3, 0.02, trim);
  for (const side of [-1, 1]) {
    r.part(side * 0.3, 0.45, 0, 0.1, 0.9, 0.18, bot);
    r.part(side * 0.3, 0.03, 0.05, 0.14, 0.06, 0.3, '#303030');
  }
  if (a === 'shoot' && t < 0.5) r.part(0, 0.7, 0.3, 0.06, 0.06, 0.2, '#ff6040', 1);
  if (look.mop) {
    // A neutral machine mops even when standing still; others sweep only on the move.
    const sweep = c.moving || c.faction === 'neutral' ? Math.sin(time * 2.2) * 0.35 : 0;
    const swing = a === 'swing' && t < 0.7 ? -1.6 + t * 3 : 0;
    st.push()
      .t(0.36, 0.75, 0.1)
      .ry(sweep)
      .rx(0.5 + swing);
    r.part(0, 0, 0.1, 0.04, 1.5, 0.04, '#b08a50');
    r.part(0, -0.76, 0.1, 0.34, 0.1, 0.16, '#e8e0d0');
    st.pop();
    r.cyl(-0.42, 0.62, -0.1, 0.24, 0.24, 0.24, '#c0a040');
    r.part(0, 1.12, 0, 0.3, 0.06, 0.3, '#c0a040');
  }
  st.pop();
}

/** A mountain of a person: belly, small feet, brows, and what hangs round the neck. */
export function drawLarge(
  r: Renderer,
  c: Creature,
  { skin = '#7a9a58', top = '#4c4238', trim = '#e0b050' }: Look,
): void {
  // Breathing: `b` is added to the trunk and head, while the feet and the two rear blocks stay
  // put.
  const b = Math.sin(1.5 * r.time) * 0.03;
  const dark = shade(skin, 0.7);
  const step = c.moving ? Math.sin(c.walkPh * 2) * 0.14 : 0;
  r.part(0, 0.4, -0.55, 1.24, 0.66, 1.3, top);
  r.part(0, 0.3, -1.35, 0.7, 0.42, 0.7, shade(skin, 0.85));
  r.part(0, 0.95 + b, 0, 1.2, 0.86, 1, top);
  r.ball(0, 0.84 + b, 0.36, 0.96, 0.8, 0.62, shade(skin, 1.08));
  r.part(0, 1.5 + b, 0.08, 0.98, 0.34, 0.8, shade(top, 1.2));
  r.part(0, 1.69 + b, 0.16, 0.84, 0.12, 0.76, trim, 0.15);
  r.ball(0, 1.5 + b, 0.54, 0.17, 0.17, 0.08, trim, 0.4);
  r.part(0, 1.98 + b, 0.2, 0.8, 0.5, 0.7, skin);
  r.part(0, 1.78 + b, 0.26, 0.7, 0.16, 0.7, shade(skin, 0.9));
  r.part(0, 1.86 + b, 0.57, 0.5, 0.05, 0.02, '#3a241c');
  r.ball(0, 1.98 + b, 0.58, 0.2, 0.15, 0.14, dark);
  const { a, t } = c.anim;
  for (const side of [-1, 1]) {
    r.part(side * 0.34, 0.07, 0.4 + side * step, 0.36, 0.14, 0.44, dark);
    r.part(side * 0.21, 2.08 + b, 0.555, 0.15, 0.11, 0.02, '#f0d060', 0.5);
    r.part(side * 0.19, 2.07 + b, 0.57, 0.06, 0.08, 0.02, '#1c1410');
    r.part(side * 0.21, 2.17 + b, 0.57, 0.2, 0.05, 0.05, dark);
    r.part(side * 0.44, 2.04 + b, 0.16, 0.1, 0.2, 0.2, dark);
    // Only the arm on side -1 strikes. It peaks at 0.7 near t = 0.26 and is almost down again at
    // 0.5; the upper arm rises half as far as the forearm.
    const raised = side < 0 && a === 'swing' && t < 0.5 ? Math.sin(t * 6) * 0.7 : 0;
    r.part(side * 0.68, 1.32 + raised * 0.5 + b, 0.1, 0.24, 0.5, 0.34, top);
    r.part(side * 0.66, 1.14 + raised, 0.36, 0.2, 0.2, 0.5, skin);
    r.ball(side * 0.64, 1.14 + raised, 0.64, 0.25, 0.22, 0.24, dark);
  }
}

/**
 * Here `look.trim` picks the body, not a colour: crab and fish are drawn and return early,
 * anything else gets the four-legged shape, with dog details if asked for. Only that last shape
 * wears a hat.
 */
export function drawBeast(r: Renderer, c: Creature, look: Look): void {
  const { st, time } = r;
  const { skin = '#74685c' } = look;
  const step = c.moving ? Math.sin(c.walkPh * 3) * 0.5 : 0;
  const lunge = c.anim.a === 'swing' && c.anim.t < 0.4 ? Math.sin(c.anim.t * 8) * 0.18 : 0;
  st.push().t(0, 0, lunge);
  if (look.trim === 'crab') {
    r.ball(0, 0.3, 0, 0.8, 0.36, 0.56, skin);
    for (const side of [-1, 1]) {
      for (let leg = 0; leg < 3; leg++)
        r.part(side * 0.44, 0.14 + Math.abs(step) * 0.05, -0.2 + leg * 0.18, 0.3, 0.06, 0.06, shade(skin, 0.7));
      r.ball(side * 0.42, 0.34, 0.34, 0.24, 0.18, 0.32, shade(skin, 1.2));
      r.part(side * 0.12, 0.52, 0.2, 0.05, 0.16, 0.05, shade(skin, 0.8));
      r.ball(side * 0.12, 0.62, 0.2, 0.09, 0.09, 0.09, '#181818');
    }
    st.pop();
    return;
  }
  if (look.trim === 'fish') {
    r.ball(0, 0.5, 0, 0.3, 0.44, 0.72, skin);
    r.part(0, 0.5, -0.44, 0.04, 0.42, 0.24, shade(skin, 0.8));
    r.part(0, 0.76, -0.02, 0.04, 0.16, 0.34, shade(skin, 0.8));
    for (const side of [-1, 1]) {
      r.ball(side * 0.13, 0.57, 0.24, 0.1, 0.12, 0.1, '#f4f4f0');
      r.ball(side * 0.16, 0.57, 0.27, 0.05, 0.07, 0.05, '#101010');
      r.part(side * 0.09, 0.16, step * 0.12 * side, 0.07, 0.32, 0.07, '#d8a080');
      r.part(side * 0.09, 0.02, 0.05 + step * 0.12 * side, 0.1, 0.05, 0.18, '#c03830');
    }
    st.pop();
    return;
  }
  const isDog = look.trim === 'dog';
  r.ball(0, 0.26, -0.06, 0.36, 0.36, 0.62, skin);
  r.ball(0, 0.32, 0.3, 0.25, 0.25, 0.32, shade(skin, 1.1));
  r.part(0, 0.3, 0.47, 0.06, 0.05, 0.05, isDog ? '#201818' : '#d08080');
  for (const side of [-1, 1]) {
    if (isDog) r.part(side * 0.13, 0.34, 0.22, 0.05, 0.2, 0.12, shade(skin, 0.6));
    else r.ball(side * 0.1, 0.46, 0.24, 0.13, 0.13, 0.05, '#c08880');
    r.part(side * 0.07, 0.36, 0.42, 0.04, 0.04, 0.03, '#101010');
    // Front and hind paws of one side move against each other, and `side` reverses that for the
    // other pair.
    r.part(side * 0.12, 0.07, 0.15 + step * 0.1 * side, 0.07, 0.14, 0.1, shade(skin, 0.8));
    r.part(side * 0.14, 0.07, -0.22 - step * 0.1 * side, 0.08, 0.14, 0.12, shade(skin, 0.8));
  }
  st.push()
    .t(0, 0.2, -0.35)
    .ry(Math.sin(time * 3 + c.uid) * 0.35);
  if (isDog) r.part(0, 0.16, -0.05, 0.06, 0.34, 0.06, skin);
  else r.part(0, 0, -0.25, 0.05, 0.05, 0.55, '#b08880');
  st.pop();
  if (look.hat) {
    // Hats are made for a human head, hence the shift to the beast's head and the scale of 0.55.
    // The spread keeps the rest of the look and replaces only `top`.
    st.t(0, 0.42, 0.28).s(0.55);
    hats[look.hat](r, { ...look, top: '#8a2030' });
  }
  st.pop();
}

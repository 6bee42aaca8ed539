// Weapons, as one holds them, as others carry them, and as they lie on the floor.
import type { Game } from '../rules/game.ts';
import type { WeaponId } from '../rules/tables.ts';
import { type Batch, type Colour, type Matrix, part, scaled } from './batch.ts';

/**
 * Builds weapon shapes out of boxes, cylinders and spheres added to a batch, each placed by a
 * matrix derived from its parent's. The first-person path chooses between bare hands, the gravity
 * grip and a table of models, then adds fists and forearms in the same space. The path for weapons
 * seen from outside reuses that table without animation values. Nothing is kept between calls:
 * movement comes only from the time and progress passed in.
 */
const flatWhite = { flat: true } as const;

/**
 * `isHolding` is used as a number, 0 or 1 from the view model, and enters only as a linear term.
 * At 1 the glowing ball's mean radius grows from 0.055 to 0.075 and the claws' tilt goes from
 * -0.25 to -0.6.
 */
export function gravgun(b: Batch, m: Matrix, isSuper: boolean, t: number, isHolding: number): void {
  const beat = 0.55 + Math.sin(t * 5) * 0.08;
  const [skin, paint] = isSuper
    ? (['light_blue', { flat: true, col: [beat, beat, 0.9] }] as const)
    : (['gg', {}] as const);
  b.cyl(part(m, 0, 0, 0, 0, Math.PI / 2), 0.1, 0.13, -0.34, 0.1, 8, skin, { ...paint, cap: 'gun' });
  b.box(m, -0.05, -0.22, -0.28, 0.05, -0.06, -0.18, 'gun');
  b.box(m, 0.09, -0.02, -0.3, 0.15, 0.08, 0.05, 'gun_light');
  const light = isSuper ? 'light_blue' : 'light_orange';
  b.sphere(part(m, 0, 0, 0.14), 0.055 + isHolding * 0.02 + Math.sin(t * 9) * 0.006, 7, light, flatWhite);
  for (let claw = 0; claw < 3; claw++) {
    // The roll sets the claws a third of a turn apart. Both boxes hang from this matrix, so the
    // tip follows its arm round.
    const arm = part(m, 0, 0, 0.08, 0, 0, (claw * 2 * Math.PI) / 3);
    b.box(part(arm, 0, 0.1, 0, 0, -0.25 - isHolding * 0.35), -0.02, -0.015, 0, 0.02, 0.015, 0.24, 'gun_light');
    b.box(part(arm, 0, 0.15 + isHolding * 0.05, 0.22, 0, 0.7), -0.016, -0.012, 0, 0.016, 0.012, 0.1, skin, paint);
  }
}

interface Held {
  t?: number;
  /** How far a blow of the crowbar has come, 0 to 1. */
  blow?: number;
  isEmpty?: boolean;
}
type WeaponModel = (b: Batch, m: Matrix, held: Held) => void;

/** Their muzzles point along +z. The gravity grip has a shape of its own above. */
const weaponModels: Readonly<Record<Exclude<WeaponId, 'gravgun'>, WeaponModel>> = {
  crowbar: (b, m, { blow = 0 }) => {
    // A blow swings the pitch from 0.4 at rest to 1.35 at its end. The neck and tip are chained to
    // the bar, so they swing with it, and each starts 0.005 inside the piece before it, leaving no
    // gap at the bends.
    const bar = part(m, 0, -0.02, 0.02, 0, 0.4 + blow * 0.95, -0.3);
    b.cyl(bar, 0.015, 0.015, -0.12, 0.4, 6, 'cloth_red');
    const neck = part(bar, 0, 0.395, 0, 0, 0.8);
    b.cyl(neck, 0.015, 0.014, 0, 0.06, 6, 'cloth_red');
    b.cyl(part(neck, 0, 0.055, 0, 0, 1), 0.014, 0.008, 0, 0.07, 6, 'gun_light');
  },
  grenade: (b, m) => {
    b.sphere(part(m, 0, 0.03, 0.05), 0.055, 8, 'hedge');
    b.box(m, -0.012, 0.08, 0.04, 0.012, 0.12, 0.06, 'gun_light');
  },
  lurepod: (b, m, { t = 0 }) => {
    const beat = 1 + Math.sin(t * 4) * 0.06;
    b.sphere(scaled(part(m, 0, 0.04, 0.05), 0.08 * beat, 0.07, 0.08 * beat), 1, 8, 'pippet');
  },
  pistol: (b, m) => {
    b.box(m, -0.022, 0, -0.08, 0.022, 0.045, 0.17, 'gun');
    b.box(part(m, 0, 0, -0.05, 0, -0.2), -0.02, -0.13, -0.03, 0.02, 0.01, 0.03, 'wood_dark');
    b.box(m, -0.006, 0.045, 0.14, 0.006, 0.057, 0.16, 'light', flatWhite);
  },
  rpg: (b, m, { isEmpty }) => {
    b.cyl(part(m, 0.02, 0.08, 0, 0, Math.PI / 2), 0.07, 0.07, -0.5, 0.42, 8, 'hedge', { cap: 'black' });
    // A missing flag counts as loaded, so callers that pass no state still show the rocket.
    if (!isEmpty) b.cyl(part(m, 0.02, 0.08, 0.42, 0, Math.PI / 2), 0.09, 0.01, 0, 0.2, 8, 'cloth_red');
  },
  shotgun: (b, m) => {
    longGun(b, m, 'gun');
    b.cyl(part(m, 0, -0.025, 0.14, 0, Math.PI / 2), 0.03, 0.03, 0, 0.2, 6, 'wood');
  },
  pulsar: (b, m) => {
    longGun(b, m, 'synth_dark');
    // Slightly wider than the body, 0.037 against 0.035, so the strip stands out from its sides
    // instead of sharing their surface.
    b.box(m, -0.037, 0, -0.05, 0.037, 0.012, 0.2, 'light_blue', flatWhite);
    b.box(m, -0.025, -0.14, 0.02, 0.025, -0.02, 0.1, 'dominion');
  },
};
function longGun(b: Batch, m: Matrix, skin: string): void {
  b.box(m, -0.035, -0.03, -0.25, 0.035, 0.05, 0.22, skin);
  b.cyl(part(m, 0, 0.02, 0.2, 0, Math.PI / 2), 0.018, 0.018, 0, 0.3, 6, 'gun_light');
}

/** A weapon as others see it: a little larger, to be known from afar. */
export function viewless(b: Batch, m: Matrix, weapon: WeaponId): void {
  // These two have fixed boxes and skip the enlargement. The gravity grip must be caught before
  // the lookup, as the table has no entry for it.
  if (weapon === 'crowbar') b.box(m, -0.02, -0.015, -0.4, 0.02, 0.015, 0.4, 'cloth_red', { col: [0.9, 0.3, 0.2] });
  else if (weapon === 'gravgun') b.box(m, -0.15, -0.125, -0.3, 0.15, 0.125, 0.3, 'gg');
  else weaponModels[weapon](b, scaled(m, 1.25), {});
}

const handColour: Colour = [1, 1, 1];
type Fist = readonly [x: number, y: number, z: number];
/**
 * Offsets are in the weapon's own space, after its scaling, so changing a model's shape means
 * moving its fists too.
 */
const fists: Readonly<Record<WeaponId, readonly Fist[]>> = {
  gravgun: [[0.02, -0.19, -0.22]],
  crowbar: [[0, -0.03, 0.02]],
  grenade: [[0, -0.04, 0.02]],
  lurepod: [[0, -0.05, 0.02]],
  pistol: [[0, -0.07, -0.05]],
  rpg: [[0, -0.05, 0.05]],
  shotgun: [
    [0, -0.07, -0.12],
    [0.02, -0.08, 0.22],
  ],
  pulsar: [
    [0, -0.07, -0.12],
    [0.02, -0.08, 0.22],
  ],
};
const bareHands: readonly Fist[] = [
  [0.24, -0.16, 0.36],
  [-0.24, -0.16, 0.36],
];

/** What the player holds, in the camera's own space: x to the left, z ahead. */
export function drawViewModel(b: Batch, { player }: Game, place: Matrix, t: number, blow = 0): void {
  const { cur: weapon } = player;
  // Carrying in this mode hides the weapon, even the gravity grip. Something held in another mode
  // leaves the weapon up and only sets the grip's holding value.
  const isCarrying = player.held?.mode === 'use';
  if (!isCarrying && !weapon) return;
  const m = isCarrying ? place : scaled(place, weapon === 'gravgun' ? 0.62 : 0.74);
  if (!isCarrying && weapon === 'gravgun') gravgun(b, m, player.superGG, t, player.held ? 1 : 0);
  else if (!isCarrying && weapon) {
    // The launcher looks empty only when clip and reserve together hold nothing: 0 loaded and 1
    // spare still shows a rocket.
    const isEmpty = (player.clip.rpg ?? 0) + (player.ammo.rockets ?? 0) === 0;
    weaponModels[weapon as Exclude<WeaponId, 'gravgun'>](b, m, { t, blow, isEmpty });
  }
  // The early return has already ruled out having neither load nor weapon; `!weapon` here just
  // narrows the type for the lookup.
  for (const at of isCarrying || !weapon ? bareHands : fists[weapon]) drawFist(b, part(m, ...at), player.suit);
}
function drawFist(b: Batch, arm: Matrix, isSuited: boolean): void {
  const glove = isSuited ? 'gg' : 'skin';
  b.sphere(scaled(arm, 0.036, 0.038, 0.05), 1, 8, glove, { col: handColour });
  // Fingers step down by 0.018 and are 0.016 thick, which leaves a thin gap between them.
  for (let finger = 0; finger < 4; finger++)
    b.box(part(arm, -0.03, 0.026 - finger * 0.018, 0.028), -0.008, -0.008, -0.012, 0.03, 0.008, 0.02, glove, {
      col: handColour,
    });
  b.cyl(part(arm, 0, -0.01, -0.03, 0, Math.PI / 2 - 0.35), 0.045, 0.03, -0.4, 0, 7, isSuited ? 'black' : 'coat', {
    caps: false,
  });
}

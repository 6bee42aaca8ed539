/*
 * Models the hands and places them, with the item they hold, in front of the eyes. The current
 * choice becomes an item id, and the player's aim, speed, lean and weapon state are folded into
 * one matrix. Item, hands and muzzle fire are all drawn from that matrix, so they move as one. The
 * timers are only read here, not advanced.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import { clamp, ease, mix } from '#lib/numbers.ts';
import { grenadeOf, inSlot } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { View } from './renderer.ts';

/**
 * Place and turns are relative to the item, since both are drawn with the same matrix.
 */
type Arm = readonly [x: number, y: number, z: number, rx: number, ry: number];

function addArm(m: Meshes, [x, y, z, rx, ry]: Arm, sleeve: number): void {
  m.with(M4.chain(M4.translate(x, y, z), M4.rotX(rx), M4.rotY(ry)), (arm) => {
    arm.cbox(0, -0.01, 0.1, 0.034, 0.034, 0.09, sleeve);
    arm.cbox(0, 0, -0.02, 0.03, 0.026, 0.032, 0x1a1a18);
    arm.cbox(0, 0.012, -0.065, 0.03, 0.015, 0.02, 0xc89878);
  });
}

const shooting: Arm = [0, -0.03, 0.04, 0.35, 0.05];
/**
 * One arm for what is thrown or swung, two for the rest. An id that is not listed gets the two
 * arms of a long gun.
 */
const held: Readonly<Record<string, readonly Arm[]>> = {
  ...Object.fromEntries(['knife', 'f1', 'rgd5', 'bolt', 'shovel'].map((id) => [id, [[0, -0.02, 0.04, 0.1, 0.1]]])),
  binoc: [
    [0.06, -0.02, 0.02, 0.2, -0.2],
    [-0.06, -0.02, 0.02, 0.2, 0.2],
  ],
  ...Object.fromEntries(
    ['pm', 'fort', 'nagan', 'flare', 'obrez'].map((id) => [id, [shooting, [-0.03, -0.045, 0.03, 0.4, 0.35]]]),
  ),
};
const usual: readonly Arm[] = [shooting, [-0.02, 0, -0.2, 0.3, 0.35]];

/** The hands around what they hold, in the colour of the suit. */
export function viewHands(m: Meshes, weapon: string, sleeve: number): void {
  for (const arm of held[weapon] ?? usual) addArm(m, arm, sleeve);
}

const sleeves: Readonly<Record<string, number>> = {
  jacket: 0x6a6048,
  neighbour: 0x4a3424,
  fog: 0x4e5a4c,
  plate: 0x3c4236,
  aquarium: 0xc87830,
};

/** What lies in the hands now: an item's id. */
export function inHand(game: Game): string {
  // Bolt and binoc are item ids themselves, while grenade and the slots must be looked up. Without
  // a grenade the bolt is shown; an empty slot gives an empty id, and nothing is drawn.
  const { cur } = game;
  if (cur === 'bolt' || cur === 'binoc') return cur;
  if (cur === 'grenade') return grenadeOf(game)?.id ?? 'bolt';
  return inSlot(game, cur)?.id ?? '';
}

export function drawHands(view: View, game: Game, eyes: Matrix, time: number): void {
  const id = inHand(game);
  const { player } = game;
  // The same limit at which the HUD puts up the binocular picture: change both together.
  if (!id || (id === 'binoc' && player.aim > 0.85)) return;
  const def = IT[id]!;
  const { w, aim } = player;
  const isGun = def.mag !== undefined;
  const share = ease(aim);
  const speed = Math.hypot(player.vx, player.vz);
  // Full at a speed of 5, and down to 15% when aiming.
  const sway = (1 - share * 0.85) * clamp(speed / 5) * 0.018;
  const turn = player.bob * 2.2;
  // The state's timer runs down to 0, so done goes from 0 to 1. With 0.5 left of a reload of 2,
  // done is 0.75 and low is about 0.53.
  const total = w.state === 'switch' ? 0.45 : w.state === 'reload' ? (def.reload ?? 2) : 0.55;
  const done = clamp(1 - w.t / total);
  // In a switch the old item sinks until the current choice is the new one, which then rises. A
  // reload dips and comes back.
  const low =
    w.state === 'switch'
      ? w.next === game.cur
        ? 1 - done
        : done
      : w.state === 'reload'
        ? Math.sin(done * Math.PI) * 0.75
        : 0;
  const stab = w.state === 'fire' && def.slot === 'knife' ? Math.sin(clamp(1 - w.t / (def.rate ?? 0.5)) * Math.PI) : 0;
  const thrown = w.state === 'throw' ? Math.sin(done * Math.PI) : 0;
  const isLong = def.slot === 'rifle';
  const hip = isLong ? [0.15, -0.19, -0.42] : [0.13, -0.15, -0.4];
  const sights = [0, def.zoom ? -0.128 : isLong ? -0.098 : -0.072, isLong ? -0.3 : -0.42];
  const run = player.sprint ? 1 : 0;
  // The eyes come first, so that all offsets after them are to the side, up and ahead of the view.
  const place = M4.chain(
    eyes,
    M4.translate(
      mix(hip[0]!, isGun ? sights[0]! : 0, share) + Math.sin(turn) * sway,
      mix(hip[1]!, isGun ? sights[1]! : -0.1, share) -
        Math.abs(Math.cos(turn)) * sway -
        low * 0.22 -
        thrown * 0.24 -
        player.landT * 0.12 +
        Math.sin(time * 1.4) * 0.0014,
      mix(hip[2]!, sights[2]!, share) + w.kick * 0.018 - stab * 0.26,
    ),
    M4.rotX(w.kick * 0.025 * (1 - share * 0.5) - low * 0.55 - run * 0.25 + thrown * 0.8),
    M4.rotY(stab * 0.5 + run * 0.35 * (isLong ? 1 : 0)),
    M4.rotZ(player.lean * 0.12 + (w.state === 'reload' ? low * 0.5 : 0)),
  );
  view.r.draw(view.item(id).mesh, place, { rim: 0.04 });
  const suit = inSlot(game, 'suit')?.id ?? '';
  // Without a known suit the sleeve takes the colour of the fingers: a bare arm.
  view.r.draw(view.hands(id, sleeves[suit] ?? 0xc89878), place);
  if (!player.isFiring || !isGun) return;
  // The flash of light needs a place in the world, while the flame below hangs on the item's
  // matrix.
  const [x, y, z] = M4.point(place, [0, 0.045, isLong ? -0.55 : -0.2]);
  if (def.sound !== 'silenced') view.effects.flash(x, y, z, 9, [2, 1.35, 0.7], 0.06);
  const size = (0.8 + Math.random() * 0.6) * (def.sound === 'silenced' ? 0.3 : 1);
  view.r.draw(
    view.muzzle(),
    M4.chain(place, M4.translate(0, 0.045, isLong ? -0.55 : -0.18), M4.rotZ(Math.random() * 3), M4.scale(size)),
    { additive: true, glows: true, noFog: true },
  );
}

export function muzzleFire(): Meshes {
  const m = new Meshes();
  // 1.257 is a fifth of a full turn, so the spikes form an even ring around the longer flame.
  for (let spike = 0; spike < 5; spike++)
    m.with(M4.chain(M4.rotZ(spike * 1.257), M4.rotX(-0.9)), (s) =>
      s.cyl(0, 0, 0, 0.016, 0.001, 0.1, 4, [1, 0.7, 0.3, 1]),
    );
  return m.with(M4.rotX(-Math.PI / 2), (s) => s.cyl(0, 0, 0, 0.024, 0.002, 0.22, 5, [1, 0.85, 0.5, 1]));
}

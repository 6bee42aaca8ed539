/*
 * Turns keys into play. Held keys are read once a frame by pollMove, which writes a direction into
 * the leader; single presses go through pressed, which hands each code to whatever currently has
 * the player's attention and answers whether it was used. Only when nothing lies over the picture
 * does a code reach the table of deeds or the quick bar. The state lives in the UI and the game,
 * and every change of leader made here passes through lead.
 */
import type { Game } from '../rules/game.ts';
import { incap, isAlive } from '../rules/states.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import type { Action, UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { moveLit } from './moving-light.ts';
import { quickRow, useSlot } from './quick-bar.ts';
import { stepBack } from './title.ts';

/**
 * These actions each stand for a panel of the book; the same key opens its panel and closes it
 * again.
 */
const panels: readonly Action[] = ['inv', 'char', 'abil', 'journal', 'map', 'tactics', 'craft', 'party'];

// ── Steering ──

/** Once a frame: where the held keys lead, as seen by whoever looks. */
export function pollMove(ui: UI): void {
  const { g, cam, input } = ui;
  const leader = g?.leader;
  if (!leader) return;
  const held = (action: Action) => Number(input.isDown(action));
  const f = held('up') - held('down');
  const s = held('right') - held('left');
  const isFree = g.mode === 'play' && !ui.book.panel && !ui.menus.isOpen;
  // The step is fixed per call, 1.8 * 0.016 = 0.0288 at a camSpeed of 1, and both turning keys
  // held together cancel out.
  if (isFree) cam.turn(1.8 * 0.016 * ui.settings.camSpeed * (held('turnLeft') - held('turnRight')));
  const isGoing = isFree && (f !== 0 || s !== 0) && !ui.loading.isShown && !g.loot && !g.shop && !incap(leader);
  if (!isGoing) {
    // Without this the last direction would stay in place after the keys are released or a panel
    // opens.
    leader.dirMove = null;
    return;
  }
  const [sin, cos] = [Math.sin(cam.yaw), Math.cos(cam.yaw)];
  // Turns the keys by the camera's yaw, so that "up" leads away from the viewer. At yaw 0, up
  // gives [0, 1] and right gives [-1, 0].
  const [x, z] = [sin * f - cos * s, cos * f + sin * s];
  const length = Math.hypot(x, z);
  // Brought to length 1, so a diagonal is no faster: up and right at yaw 0 give [-0.71, 0.71]. The
  // length cannot be 0, as f or s is not.
  leader.dirMove = [x / length, z / length];
  // Held keys overrule a walk that was ordered with a click.
  leader.order = null;
  leader.path = null;
}

/** Whether somebody answers when he is spoken to. */
export const isTalkative = (g: Game, c: Creature): boolean =>
  Boolean(c.dlg || g.party.includes(c) || c.npc?.barks || c.bark);

export function lead(ui: UI, c: Creature): void {
  const { g } = ui;
  if (!g || !isAlive(c)) return;
  // pollMove writes to the current leader alone, so the former one would keep his last direction
  // if it were not cleared here.
  if (g.leader) g.leader.dirMove = null;
  g.leader = c;
  // A target still being chosen was meant for the former leader's ability or thing.
  ui.pointer.letGo();
  ui.hud.renew();
  ui.audio.play('click');
}

// ── Keys ──

/** What an action does at once, while nothing lies over the picture. */
const deeds: Readonly<Partial<Record<Action, (ui: UI, g: Game) => void>>> = {
  pause: togglePause,
  use: useNearest,
  steal: stealNearest,
  next: leadNext,
  swap: (_, g) => g.switchSet(g.leader!),
  hold: (ui, g) => {
    g.holdPos = !g.holdPos;
    ui.toast(g.holdPos ? 'Отряд стоит. Ильда считает минуты.' : 'Отряд идёт следом', 'plain');
  },
  show: (ui) => ui.over.tellAll(),
  save: (ui) => void ui.quickSave(),
  load: (ui) => void ui.quickLoad(),
};

/**
 * The order of the checks is the order of precedence: the first state that applies takes the key,
 * and the later ones never see it. The answer is true when the key was used.
 */
export function pressed(ui: UI, code: string, event?: Event): boolean {
  const { g } = ui;
  if (ui.screen !== 'game' || !g) return pressedOver(ui, code, event, () => stepBack(ui));
  if (ui.loading.isShown) return true;
  if (g.slides) {
    const isNext = /^(Enter|NumpadEnter|Space|Pad0|Escape)$/.test(code);
    if (isNext) ui.slides.next();
    return isNext;
  }
  if (g.mode === 'dialog') return ui.talk.pressed(g, code, event);
  if (ui.chest.isShown) return pressedOver(ui, code, event, () => ui.chest.close());
  if (g.mode === 'map') return pressedOver(ui, code, event, () => ui.land.close());
  if (g.mode === 'dead' || g.mode === 'end') return pressedOver(ui, code, event, () => stepBack(ui));
  return pressedInPlay(ui, g, code, event);
}

/** Something lies over the picture: Escape leaves it, and arrows go from button to button. */
function pressedOver(ui: UI, code: string, event: Event | undefined, leave: () => void): boolean {
  if (code !== 'Escape') return moveLit(ui.layer, code, event);
  leave();
  return true;
}

function pressedInPlay(ui: UI, g: Game, code: string, event?: Event): boolean {
  const { input, book, pointer } = ui;
  // A code bound to both pause and help does not count as leaving here, and goes on to the actions
  // below.
  if (code === 'Escape' || (input.isPause(code) && !input.isHelp(code))) {
    // One press undoes one layer: first the choice of a target, then the open panel, and only then
    // does the menu appear.
    if (pointer.targeting) pointer.letGo();
    else if (book.panel) book.close();
    else ui.showGameMenu();
    return true;
  }
  // If a code is bound to two actions, the one that comes first in input.keys wins.
  const action = (Object.keys(input.keys) as Action[]).find((id) => input.keys[id].includes(code));
  if (action && panels.includes(action)) {
    if (book.panel === action) book.close();
    else book.open(action);
    return true;
  }
  // With a panel open, digits and deeds are out of reach, and the key can only move between
  // buttons.
  if (book.panel) return moveLit(ui.layer, code, event);
  const digit = /^(?:Digit|Numpad)(\d)$/.exec(code)?.[1];
  const deed = action && deeds[action];
  if (digit !== undefined) {
    const isSecond = event instanceof KeyboardEvent && event.shiftKey;
    // Digit 1 gives (1 + 10 - 1) % 10 = 0 and digit 0 gives 9, the last place; Shift and 3 give 2
    // + 10 = 12.
    useSlot(ui, ((Number(digit) + quickRow - 1) % quickRow) + (isSecond ? quickRow : 0));
  } else if (deed) deed(ui, g);
  else return false;
  event?.preventDefault();
  return true;
}

function togglePause(ui: UI, g: Game): void {
  if (g.mode !== 'play') return;
  g.paused = !g.paused;
  g.flags.has_paused = 1;
  ui.audio.play('click');
}
function leadNext(ui: UI, { party, leader }: Game): void {
  const able = party.filter(isAlive);
  // A leader who is no longer alive has index -1, so the first living one follows. With nobody
  // alive the remainder is NaN, next is undefined and nothing changes.
  const next = able[(able.indexOf(leader!) + 1) % able.length];
  if (next) lead(ui, next);
}

function useNearest(ui: UI, g: Game): void {
  const { leader } = g;
  if (!leader || g.mode !== 'play') return;
  const away = ({ x, z }: { x: number; z: number }) => Math.hypot(x - leader.x, z - leader.z);
  // This is the reach as well as the first value to beat. The additions below count against it, so
  // a companion must stand nearer than 2.2 to be found.
  let best = 4.2;
  let found: Creature | AreaObject | null = null;
  for (const c of g.ents) {
    const isOwn = g.party.includes(c);
    if (c === leader || c.gone || c.dead || c.faction === 'hostile' || !isTalkative(g, c)) continue;
    const distance = away(c) + (isOwn ? 2 : 0); // Whoever walks along always stands near.
    if (distance < best) [best, found] = [distance, c];
  }
  for (const obj of g.objs) {
    if (!['door', 'box', 'use', 'exit'].includes(obj.t) || obj.empty || !g.objOn(obj)) continue;
    // An open door or an exit gives way to other things close by: an open door at 1 counts as 2.5
    // and loses to a box at 2.
    const distance = away(obj) + (obj.t === 'door' && obj.open ? 1.5 : 0) + (obj.t === 'exit' ? 0.8 : 0);
    if (distance < best) [best, found] = [distance, obj];
  }
  if (found) g.interact(found);
  else ui.toast('Рядом нет ничего, с чем можно поспорить', 'plain');
}

/** Somebody else's pocket: of whom the pointer is on, else of the nearest. */
function stealNearest(ui: UI, g: Game): void {
  const { leader } = g;
  if (!leader || g.combat) return;
  const away = ({ x, z }: { x: number; z: number }) => Math.hypot(x - leader.x, z - leader.z);
  const near = g.ents.filter((c) => c.kind === 'npc' && !c.gone && c.npc?.steal && !g.stolen[c.key] && away(c) < 3);
  // The one under the pointer must also be within reach. Sorting is done on the filtered copy, so
  // g.ents keeps its order.
  const victim = near.find((c) => ui.pointer.isAt(c)) ?? near.sort((a, b) => away(a) - away(b))[0];
  const answer = victim ? g.stealFrom(victim) : 'Рядом нет чужого кармана, который ещё не ваш';
  // A plain 'fail' is not shown as text.
  if (answer && answer !== 'fail') ui.toast(answer, 'plain');
  hearEvents(ui);
}

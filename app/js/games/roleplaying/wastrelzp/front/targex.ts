import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { attack, reload, spreadFor } from '../rules/combat.ts';
import { angDiff, clamp, yawOf } from '../rules/core.ts';
import { hostileToPlayer } from '../rules/factions.ts';
import type { Game } from '../rules/game.ts';
import { eyeOf, type Part, partsOf } from '../rules/harm.ts';
import type { Triple3 } from '../rules/records.ts';
import { update } from '../rules/step.ts';
import type { UI } from '../ui.ts';

export interface TargexTarget {
  a: Actor;
  d: number;
  ang: number;
  hostile: boolean;
}
export interface TargexState {
  targets: TargexTarget[];
  ti: number;
  pi: number;
  queue: { a: Actor; part: Part }[];
  phase: 'pick' | 'exec';
  el: HTMLElement | undefined;
  wait: number;
  shotI: number;
}

export function targexTargets(game: Game): TargexTarget[] {
  const { player, cell } = game;
  const weapon = player.weapon();
  const isNear = weapon.wtype === 'melee' || weapon.wtype === 'unarmed';
  const reach = isNear ? 6 : weapon.thrown ? 30 : Math.max(30, 1.8 * (weapon.range ?? 40));
  return cell.actors
    .filter((a) => a !== player && !a.dead && !a.hidden && !a.companion)
    .map((a) => ({
      a,
      d: Math.hypot(a.x - player.x, a.z - player.z),
      hostile: hostileToPlayer(game, a),
      ang: Math.abs(angDiff(player.yaw, yawOf(a.x - player.x, a.z - player.z))),
    }))
    .filter(
      ({ a, d, ang }) =>
        d <= reach && ang <= 1.1 && cell.cw.los(...eyeOf(player), a.x, a.y + 0.6 * (a.height || 1.8), a.z),
    )
    .sort((a, b) => Number(b.hostile) - Number(a.hostile) || a.ang + 0.01 * a.d - (b.ang + 0.01 * b.d));
}

export const targexCost = ({ player }: Game): number => {
  const { wtype, twoHand, thrown } = player.weapon();
  return wtype === 'unarmed' ? 14 : wtype === 'melee' ? 18 : thrown ? 26 : twoHand ? 24 : 17;
};

/** Percents of a hit: how much of the spread a part fills, seen from here. */
export function targexChance(game: Game, a: Actor, part: Part): number {
  const { player } = game;
  const weapon = player.weapon();
  const d = Math.max(1, Math.hypot(a.x - player.x, a.z - player.z));
  const high = (part.y1 - part.y0) * a.height;
  const wide = part.id === 'torso' ? a.radius * 1.9 : part.id === 'head' ? a.radius * 0.8 : a.radius * 0.75;
  const skill = player.sheet.skill(weapon.skill ?? 'guns');
  if (weapon.wtype === 'melee' || weapon.wtype === 'unarmed')
    return d > (weapon.range ?? 1.6) + 1.6 ? 0 : clamp(Math.round(45 + skill * 0.5 + high * 12), 5, 95);
  const spot = Math.min(high, wide) / 2 / d;
  const spread = Math.max(0.0015, spreadFor(player, weapon, { aim: true }) + 0.004);
  return clamp(Math.round(100 * Math.min(1, (spot / spread) ** 1.2) * (0.6 + skill / 250)), 2, 95);
}

export function openTargex(ui: UI): void {
  const game = ui.game!;
  const { player } = game;
  const targets = targexTargets(game);
  if (player.holstered || player.swim || player.ap < targexCost(game) || targets.length === 0) {
    ui.audio.uiSound('targexNo');
    game.msg(
      targets.length === 0 ? 'ТАРГЕКС: целиться не в кого. Это хорошо или обидно?' : 'ТАРГЕКС: сначала отдышитесь.',
      'warn',
    );
    return;
  }
  const el = ui.panelEl('zp-targex');
  el.tabIndex = -1;
  ui.targex = {
    targets,
    ti: 0,
    pi: Math.max(
      0,
      partsOf(targets[0]!.a).findIndex(({ id }) => id === 'torso'),
    ),
    queue: [],
    phase: 'pick',
    el,
    wait: 0,
    shotI: 0,
  };
  game.paused = true;
  ui.mode = 'targex';
  ui.input.unlockPointer();
  ui.input.release();
  ui.layer.append(el);
  ui.panels.push({ el, modal: true, key: (code) => targexKey(ui, code) });
  targexRender(ui);
}

function targexKey(ui: UI, code: string): boolean {
  const state = ui.targex!;
  const { targets } = state;
  const parts = partsOf(targets[state.ti]!.a);
  const turn = { ArrowLeft: -1, KeyA: -1, ArrowRight: 1, KeyD: 1, Tab: 1 }[code];
  const up = { ArrowUp: -1, KeyW: -1, ArrowDown: 1, KeyS: 1 }[code];
  if (turn) {
    state.ti = (state.ti + turn + targets.length) % targets.length;
    state.pi = Math.min(state.pi, partsOf(targets[state.ti]!.a).length - 1);
  } else if (up) state.pi = (state.pi + up + parts.length) % parts.length;
  else if (code === 'Space' || code === 'KeyE' || code === 'Mouse0') return (targexQueue(ui), true);
  else if (code === 'Enter' || code === 'KeyV') return (targexExecute(ui), true);
  else if (code === 'Backspace') state.queue.pop();
  else if (code === 'Escape') return (targexEnd(ui), true);
  else return false;
  ui.audio.uiSound('click');
  targexRender(ui);
  return true;
}

export function targexQueue(ui: UI): void {
  const game = ui.game!;
  const { player } = game;
  const state = ui.targex!;
  const n = state.queue.length + 1;
  if (player.ap - n * targexCost(game) < -0.01) {
    ui.audio.uiSound('targexNo');
    return;
  }
  const weapon = player.weapon();
  if (weapon.mag && (player.equip.weapon?.loaded ?? 0) + player.count(weapon.ammo ?? '') < n) return;
  if (weapon.thrown && player.count(weapon.id) < n) return;
  const { a } = state.targets[state.ti]!;
  const part = partsOf(a)[state.pi]!;
  if (targexChance(game, a, part) <= 0) return;
  state.queue.push({ a, part });
  ui.audio.uiSound('targexQ');
  targexRender(ui);
}

export function targexExecute(ui: UI): void {
  const state = ui.targex!;
  const game = ui.game!;
  if (state.queue.length === 0) {
    targexEnd(ui);
    return;
  }
  state.phase = 'exec';
  dropPanel(ui);
  Object.assign(game, { paused: false, timeScale: 0.3, targexActive: true });
  Object.assign(state, { wait: 0.25, shotI: 0 });
  ui.audio.uiSound('targexGo');
}

function dropPanel(ui: UI): void {
  const { el } = ui.targex!;
  ui.panels = ui.panels.filter((one) => one.el !== el);
  el?.remove();
  ui.targex!.el = undefined;
}

export function targexEnd(ui: UI): void {
  const game = ui.game!;
  dropPanel(ui);
  Object.assign(game, { paused: false, timeScale: 1, targexActive: false });
  ui.targex = undefined;
  if (ui.mode === 'targex') ui.mode = 'play';
  ui.stage.focus();
  ui.input.forgetPresses();
  ui.lock();
}

const middleOf = ({ x, y, z, height, radius, yaw }: Actor, { y0, y1, side: own }: Part, side = own ?? 0): Triple3 => [
  x + Math.cos(yaw) * side * radius * 0.6,
  y + ((Math.max(0, y0) + Math.min(1, y1)) / 2) * height,
  z + Math.sin(yaw) * side * radius * 0.6,
];

/** One step: looks at the target while it is being chosen; fires one after the other while time runs slowly. */
export function targexTick(ui: UI, dt: number): void {
  const state = ui.targex;
  const game = ui.game!;
  const { player } = game;
  if (!state) {
    ui.mode = 'play';
    return;
  }
  const goal =
    state.phase === 'pick'
      ? { a: state.targets[state.ti]!.a, part: partsOf(state.targets[state.ti]!.a)[state.pi]! }
      : state.queue[Math.min(state.shotI, state.queue.length - 1)]!;
  const at = middleOf(goal.a, goal.part);
  const eye = eyeOf(player);
  const wanted = {
    yaw: yawOf(at[0] - eye[0], at[2] - eye[2]),
    pitch: Math.atan2(at[1] - eye[1], Math.hypot(at[0] - eye[0], at[2] - eye[2])),
  };
  const ease = 1 - Math.exp(-dt * 14);
  ui.view.yaw += angDiff(ui.view.yaw, wanted.yaw) * ease;
  ui.view.pitch += (wanted.pitch - ui.view.pitch) * ease;
  player.yaw = ui.view.yaw;
  player.pitch = ui.view.pitch;
  if (state.phase === 'exec') {
    update(game, dt);
    if (player.dead) return;
    fire(ui, state, goal, dt);
  }
  ui.vm.update(player, [0, 0], dt);
  ui.updateCamera(0);
  ui.cam.fov = 0.78;
}

function fire(ui: UI, state: TargexState, { a, part }: { a: Actor; part: Part }, dt: number): void {
  const game = ui.game!;
  const { player } = game;
  state.wait -= dt;
  if (state.wait > 0) return;
  if (state.shotI >= state.queue.length) {
    targexEnd(ui);
    return;
  }
  if (a.dead) {
    state.shotI++;
    return;
  }
  const weapon = player.weapon();
  if (weapon.mag && !player.equip.weapon?.loaded) {
    if (player.reloading <= 0 && !reload(game, player)) state.shotI = state.queue.length;
    return;
  }
  const eye = eyeOf(player);
  const isHit = game.rng() * 100 < targexChance(game, a, part);
  const at = middleOf(a, part);
  const miss = isHit ? 0 : 0.5 + game.rng() * 0.5;
  const way = [at[0] - eye[0] + miss, at[1] - eye[1] + miss * 0.6, at[2] - eye[2] - miss] as const;
  const d = Math.hypot(...way);
  player.cool = 0;
  if (!attack(game, player, { aim: true, origin: eye, dir: [way[0] / d, way[1] / d, way[2] / d] })) return;
  player.ap = Math.max(0, player.ap - targexCost(game));
  state.shotI++;
  state.wait = 0.55;
}

export function targexRender(ui: UI): void {
  const state = ui.targex!;
  const game = ui.game!;
  const { a, hostile } = state.targets[state.ti]!;
  const box = state.el!.firstElementChild!;
  const left = Math.round(game.player.ap - state.queue.length * targexCost(game));
  box.replaceChildren(
    make('h2', '', `ТАРГЕКС: ${a.name}${hostile ? '' : ' (мирный!)'}`),
    ...partsOf(a).map((part, at) => {
      const one = make('button', `zp-line${at === state.pi ? ' is-lit' : ''}`);
      one.type = 'button';
      const count = state.queue.filter((shot) => shot.a === a && shot.part === part).length;
      one.append(
        make('span', '', `${part.name}${count > 0 ? ` × ${count}` : ''}`),
        make('b', '', `${targexChance(game, a, part)}%`),
      );
      one.addEventListener('click', () => {
        state.pi = at;
        targexQueue(ui);
      });
      return one;
    }),
    make('p', 'dim', `Очков действия: ${left}. Выстрел: ${targexCost(game)}. В очереди: ${state.queue.length}.`),
    make(
      'div',
      'zp-row',
      deed('Огонь (Enter)', () => targexExecute(ui)),
      ...(state.targets.length > 1 ? [deed('Другая цель (D)', () => targexKey(ui, 'KeyD'))] : []),
      deed('Отставить (Esc)', () => targexEnd(ui)),
    ),
  );
  // The pressed button is gone, and its keys with it.
  if (!state.el!.contains(document.activeElement)) state.el!.focus({ preventScroll: true });
}

function deed(text: string, act: () => void): HTMLButtonElement {
  const one = make('button', 'zp-btn', text);
  one.type = 'button';
  one.tabIndex = -1;
  one.addEventListener('click', act);
  return one;
}

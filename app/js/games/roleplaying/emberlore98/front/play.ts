import type { Game } from '../rules/game.ts';
import { incap, isAlive } from '../rules/states.ts';
import type { AreaObject, Creature } from '../rules/types.ts';
import { AREAS } from '../story/index.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import type { Action, UI } from '../ui.ts';
import { isTiny } from './parts.ts';

const panels: readonly Action[] = ['inv', 'char', 'abil', 'journal', 'map', 'tactics', 'craft', 'party'];

// ── Steering ──

export function pollMove(ui: UI): void {
  const { g, keys, cam, input } = ui;
  if (!g) return;
  const held = (action: Action) => input.keys[action].some((code) => keys.has(code));
  const f = Number(held('up')) - Number(held('down'));
  const s = Number(held('right')) - Number(held('left'));
  const turn = 1.8 * 0.016 * ui.settings.camSpeed;
  if (g.mode === 'play' && !ui.panel && !ui.menus.isOpen)
    cam.yaw += turn * (Number(held('turnLeft')) - Number(held('turnRight')));
  const { leader } = g;
  if (!leader) return;
  const isFree =
    (f !== 0 || s !== 0) &&
    g.mode === 'play' &&
    !incap(leader) &&
    !ui.panel &&
    !ui.menus.isOpen &&
    !ui.loadingEl &&
    !g.loot &&
    !g.shop;
  if (!isFree) {
    leader.dirMove = null;
    return;
  }
  const [sin, cos] = [Math.sin(cam.yaw), Math.cos(cam.yaw)];
  const [x, z] = [sin * f - cos * s, cos * f + sin * s];
  const length = Math.hypot(x, z);
  leader.dirMove = [x / length, z / length];
  leader.order = null;
  leader.path = null;
}

/** How high a beast's eyes are, as a share of a man's. */
const lowness: Readonly<Record<string, number>> = {
  dog: 0.55,
  cat: 0.5,
  goose: 0.62,
  goat: 0.66,
  cow: 0.8,
  griffin: 0.85,
};

/** The camera goes with the leader, and comes close to whoever speaks. */
export function follow(ui: UI, g: Game, dt: number): void {
  const { cam } = ui;
  const { leader } = g;
  if (!leader) return;
  const speaker = g.mode === 'dialog' ? ui.speaking() : null;
  const thing = g.mode === 'dialog' && !speaker ? g.dialog?.thing : null;
  const isTalk = speaker !== null && g.L !== null;
  const big = speaker
    ? (speaker.look.size ?? 1) *
      (speaker.look.kind === 'ogre' ? 1.7 : 1) *
      (speaker.race === 'dwarf' ? 0.82 : 1) *
      (isTiny(speaker) ? 0.2 : (lowness[speaker.look.kind ?? ''] ?? 1))
    : 1;
  const wanted = isTalk
    ? {
        tx: speaker.x,
        ty: speaker.y + (big < 0.5 ? 0.03 : 1.22 * big - 0.2 * Math.min(1, big * 1.8)),
        tz: speaker.z,
        dist: big < 0.5 ? 1.6 : 2.5 + big * 0.9,
        pitch: 0.16,
      }
    : thing
      ? { tx: thing.x, ty: leader.y + 0.75, tz: thing.z, dist: 4.8, pitch: 0.3 }
      : { tx: leader.x, ty: leader.y + 1.05, tz: leader.z, dist: 5 + cam.zoom * 16, pitch: 0.5 + cam.zoom * 0.72 };
  const quick = Math.min(1, dt * (isTalk ? 4.5 : 8));
  // A talk begins with a cut to whoever speaks, and ends with one back to where the player looked.
  const isClose = isTalk || Boolean(thing);
  const isCut = isClose !== (cam.before !== undefined);
  const isNew = isCut || Math.hypot(cam.tx - wanted.tx, cam.tz - wanted.tz) > 30;
  for (const key of ['tx', 'ty', 'tz', 'dist', 'pitch'] as const)
    cam[key] += (wanted[key] - cam[key]) * (isNew ? 1 : quick);
  if (!isClose) {
    cam.yaw = cam.before ?? cam.yaw;
    cam.before = undefined;
    return;
  }
  cam.before ??= cam.yaw;
  const [x, z] = speaker ? [speaker.x, speaker.z] : [thing!.x, thing!.z];
  // From beside the listener's shoulder, with the face in the upper half of the picture.
  const [from, turn] =
    speaker === leader || Math.hypot(x - leader.x, z - leader.z) < (speaker ? 0.3 : 0.7)
      ? [leader.face + (speaker ? Math.PI : 0), 0.4]
      : [Math.atan2(x - leader.x, z - leader.z), speaker ? 0.36 : 0.5];
  const away = Math.atan2(Math.sin(from + turn - cam.yaw), Math.cos(from + turn - cam.yaw));
  cam.yaw += away * (isCut ? 1 : quick);
}

// ── What the pointer is over ──

export function pickAt(ui: UI, x: number, y: number) {
  return ui.R && ui.g ? ui.R.pick(ui.g, x, y) : null;
}
const isTalkative = (g: Game, c: Creature) => Boolean(c.dlg || g.party.includes(c) || c.npc?.barks || c.bark);

export function pickHover(ui: UI, isClick = false): void {
  const { g, mouse } = ui;
  if (!g || (g.mode !== 'play' && g.mode !== 'cutscene') || ui.panel) {
    ui.hover = null;
    ui.aim = null;
    return;
  }
  // The picture turns under the pointer; what is clicked meanwhile is looked for anew.
  if (ui.keys.has('Mouse2') && !isClick) return;
  ui.hover = ui.pickAt(mouse.x, mouse.y);
  const { hover, targeting } = ui;
  ui.aim = null;
  if (targeting?.r && hover) {
    const [x, z] =
      'ground' in hover ? hover.ground : 'ent' in hover ? [hover.ent.x, hover.ent.z] : [hover.obj.x, hover.obj.z];
    ui.aim = { x, z, r: targeting.r, ok: true };
  }
  const { style } = ui.stage.view;
  if (targeting) style.cursor = 'crosshair';
  else if (!hover || 'ground' in hover) style.cursor = 'default';
  else if ('obj' in hover) style.cursor = 'pointer';
  else
    style.cursor =
      hover.ent.faction === 'hostile'
        ? 'crosshair'
        : isTalkative(g, hover.ent) && hover.ent !== g.leader
          ? 'help'
          : 'default';
  for (const obj of g.objs)
    obj.lit = ('obj' in (hover ?? {}) && (hover as { obj: AreaObject }).obj === obj) || ui.isShowing;
}

export function clickWorld(ui: UI, isOrder = false): void {
  const { g } = ui;
  if (g?.mode !== 'play' || ui.panel || ui.menus.isOpen) return;
  ui.pickHover(true);
  const { hover, targeting } = ui;
  const { leader } = g;
  if (!hover || !leader) return;
  if (targeting) {
    // Whoever walks on after a fight has thought better of it.
    const isOver = !g.combat && 'ground' in hover && targeting.kind === 'ab' && AB[targeting.id]!.tgt !== 'ground';
    if (!isOver) {
      ui.confirmTarget();
      return;
    }
    ui.targeting = null;
  }
  if ('ent' in hover) {
    const { ent } = hover;
    if (ent.faction === 'hostile') {
      if (!g.combat) ui.bookmark.keep();
      g.cmdAttack(leader, ent);
      // With Shift everybody strikes the same one.
      if (isOrder) for (const c of g.party) g.cmdAttack(c, ent);
      ui.marks.push({ x: ent.x, z: ent.z, r: 0.7, col: '#ff5a3a', alpha: 1 });
    } else if (ent === leader) return;
    else if (g.combat && g.party.includes(ent)) ui.lead(ent);
    else g.interact(ent);
  } else if ('obj' in hover) g.interact(hover.obj);
  else {
    const [x, z] = hover.ground;
    leader.order = { type: 'move', x, z };
    leader.path = null;
    ui.marks.push({ x, z, r: 0.4, col: '#ffd070', alpha: 1 });
  }
}

export function lead(ui: UI, c: Creature): void {
  const { g } = ui;
  if (!g || !isAlive(c)) return;
  if (g.leader) g.leader.dirMove = null;
  g.leader = c;
  ui.targeting = null;
  ui.hudKey = '';
  ui.audio.play('click');
}

// ── The quick bar ──

/** Places in a row: the first answers to the digits, the second to Shift and the digits. */
export const quickRow = 10;

/** All that one knows, drinks and throws: nothing learnt is left out. */
export function quickbarFor(ui: UI, c: Creature): string[] {
  const { g } = ui;
  const bombs =
    c.look.kind === 'dog'
      ? []
      : Object.keys(ITEMS).filter((id) => ITEMS[id]!.type === 'bomb' && (g?.count(id) ?? 0) > 0);
  const potion = ['poultice_lesser', 'poultice', 'poultice_great'].find((id) => (g?.count(id) ?? 0) > 0);
  const mouse = c === g?.pc && (g?.count('mouse_form') ?? 0) > 0 ? ['mouse'] : [];
  return [
    'attack',
    ...mouse,
    ...c.abilities.map((id) => `ab:${id}`),
    ...(potion ? [`item:${potion}`] : []),
    ...bombs.map((id) => `item:${id}`),
  ];
}

export function useSlot(ui: UI, index: number): void {
  const { g } = ui;
  const { leader } = g ?? {};
  const slot = leader && ui.quickbarFor(leader)[index];
  if (!g || !leader || !slot || g.mode !== 'play') return;
  if (slot === 'attack') {
    const foe = g.nearestFoe(leader, 20);
    if (!foe) return;
    g.cmdAttack(leader, foe);
    leader.target = foe.uid;
    return;
  }
  if (slot === 'mouse') {
    g.setMouse(!leader.mouse);
    ui.toast(leader.mouse ? 'Вы принимаете облик мыши' : 'Вы снова в своём теле', 'plain');
    return;
  }
  const [kind = '', id = ''] = slot.split(':');
  ui.beginTargeting(kind, id);
}

/** What needs no aim happens at once; with a target already chosen, so does an ability against foes. */
export function beginTargeting(ui: UI, kind: string, id: string): void {
  const g = ui.g!;
  const leader = g.leader!;
  if (kind === 'item') {
    const { bomb } = ITEMS[id]!.use ?? {};
    if (!bomb) {
      const problem = g.useItem(leader, id);
      if (problem) ui.toast(problem, 'warn');
      return;
    }
    ui.targeting = { kind, id, r: bomb.r };
    return;
  }
  const ability = AB[id]!;
  const problem = g.canUse(leader, id);
  if (problem) {
    ui.toast(problem, 'warn');
    return;
  }
  if (ability.tgt === 'self' || ability.kind === 'sus') {
    g.cmdAbility(leader, id, leader);
    return;
  }
  const target = leader.target === null ? undefined : g.creature(leader.target);
  if (ability.tgt === 'foe' && target && isAlive(target) && g.isFoeOf(leader, target)) {
    g.cmdAbility(leader, id, target);
    return;
  }
  ui.targeting = { kind, id, ...(ability.tgt === 'ground' && { r: ability.fx.r ?? 3 }) };
  ui.toast(ability.tgt === 'ally' ? 'Выберите друга' : 'Выберите цель', 'plain');
}

export function confirmTarget(ui: UI): void {
  const { g, hover, targeting } = ui;
  const leader = g?.leader;
  if (!g || !leader || !hover || !targeting) return;
  const { kind, id } = targeting;
  const ent = 'ent' in hover ? hover.ent : null;
  const [x, z] =
    'ground' in hover ? hover.ground : 'ent' in hover ? [hover.ent.x, hover.ent.z] : [hover.obj.x, hover.obj.z];
  if (kind === 'item') {
    const problem = g.useItem(leader, id, { x, z });
    if (problem) {
      ui.toast(problem, 'warn');
      return;
    }
  } else if (AB[id]!.tgt === 'ground') g.cmdAbility(leader, id, ent ?? { uid: null, x, z, ground: true });
  else if (!ent) return;
  else if (!g.cmdAbility(leader, id, ent)) return;
  ui.targeting = null;
}

// ── Keys ──

export function pressed(ui: UI, code: string, event?: Event): boolean {
  const { g, input } = ui;
  if (ui.screen !== 'game' || !g) return ui.pressedInFront(code, event);
  if (ui.loadingEl) return true;
  const isNext = /^(Enter|NumpadEnter|Space|Pad0)$/.test(code);
  const digit = /^(?:Digit|Numpad)(\d)$/.exec(code)?.[1];
  if (g.slides) {
    if (isNext || code === 'Escape') ui.nextSlide();
    return isNext || code === 'Escape';
  }
  if (g.mode === 'dialog') return ui.pressedInTalk(code, event);
  if (g.mode === 'map' || ui.lootEl) {
    if (code === 'Escape') ui.stepBack();
    return code === 'Escape' || ui.moveLit(code, event);
  }
  if (g.mode === 'dead' || g.mode === 'end') return ui.moveLit(code, event);
  if (code === 'Escape' || (input.isPause(code) && !input.isHelp(code))) {
    if (ui.targeting) ui.targeting = null;
    else if (ui.panel) ui.closePanel();
    else ui.showGameMenu();
    return true;
  }
  const action = (Object.keys(input.keys) as Action[]).find((id) => input.keys[id].includes(code));
  if (action && panels.includes(action)) {
    if (ui.panel === action) ui.closePanel();
    else ui.openPanel(action);
    return true;
  }
  if (ui.panel) return ui.moveLit(code, event);
  if (digit !== undefined) {
    const isSecond = event instanceof KeyboardEvent && event.shiftKey;
    ui.useSlot(((Number(digit) + quickRow - 1) % quickRow) + (isSecond ? quickRow : 0));
  } else if (action === 'pause') ui.togglePause();
  else if (action === 'use') ui.useNearest();
  else if (action === 'steal') ui.stealNearest();
  else if (action === 'next') ui.leadNext();
  else if (action === 'swap') g.switchSet(g.leader!);
  else if (action === 'hold') {
    g.holdPos = !g.holdPos;
    ui.toast(g.holdPos ? 'Отряд стоит. Ильда считает минуты.' : 'Отряд идёт следом', 'plain');
  } else if (action === 'show') ui.isShowing = !ui.isShowing;
  else if (action === 'save') void ui.quickSave();
  else if (action === 'load') void ui.quickLoad();
  else return false;
  event?.preventDefault();
  return true;
}

export function togglePause(ui: UI): void {
  const { g } = ui;
  if (g?.mode !== 'play') return;
  g.paused = !g.paused;
  g.flags.has_paused = 1;
  ui.audio.play('click');
}
export function leadNext(ui: UI): void {
  const { party, leader } = ui.g!;
  const able = party.filter(isAlive);
  const next = able[(able.indexOf(leader!) + 1) % able.length];
  if (next) ui.lead(next);
}

export function useNearest(ui: UI): void {
  const g = ui.g!;
  const leader = g.leader;
  if (!leader || g.mode !== 'play') return;
  const away = ({ x, z }: { x: number; z: number }) => Math.hypot(x - leader.x, z - leader.z);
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
    const distance = away(obj) + (obj.t === 'door' && obj.open ? 1.5 : 0) + (obj.t === 'exit' ? 0.8 : 0);
    if (distance < best) [best, found] = [distance, obj];
  }
  if (found) g.interact(found);
  else ui.toast('Рядом нет ничего, с чем можно поспорить', 'plain');
}

/** Somebody else's pocket: of whom the pointer is on, else of the nearest. */
export function stealNearest(ui: UI): void {
  const g = ui.g!;
  const { leader } = g;
  if (!leader || g.combat) return;
  const away = ({ x, z }: { x: number; z: number }) => Math.hypot(x - leader.x, z - leader.z);
  const near = g.ents.filter((c) => c.kind === 'npc' && !c.gone && c.npc?.steal && !g.stolen[c.key] && away(c) < 3);
  const pointed = ui.hover && 'ent' in ui.hover ? ui.hover.ent : null;
  const victim = near.includes(pointed!) ? pointed! : near.sort((a, b) => away(a) - away(b))[0];
  const answer = victim ? g.stealFrom(victim) : 'Рядом нет чужого кармана, который ещё не ваш';
  if (answer && answer !== 'fail') ui.toast(answer, 'plain');
  ui.handleEvents();
}

// ── Names of things ──

const containers: Readonly<Record<string, string>> = {
  chest: 'Сундук',
  barrel: 'Бочка',
  crate: 'Ящик',
  sack: 'Мешок',
  pouch: 'Добыча',
  corpse: 'Тело',
  bookcase: 'Книжный шкаф',
  wardrobe: 'Шкаф',
  cauldron: 'Котёл',
  altar: 'Алтарь',
  bones: 'Останки',
  rubble: 'Обломки',
};
export function objLabel(_ui: UI, obj: AreaObject): string {
  const { t, label, lock, unlocked, empty, open } = obj;
  if (t === 'box') {
    const name = label ?? containers[obj.kind!] ?? 'Контейнер';
    return name + (lock && !unlocked ? ' (заперто)' : empty ? ' (пусто)' : '');
  }
  if (t === 'door') return (label ?? 'Дверь') + (lock && !open && !unlocked ? ' (заперто)' : '');
  if (t === 'exit') return label ?? AREAS[obj.to ?? '']?.name ?? 'Выход';
  return t === 'use' ? (label ?? 'Осмотреть') : '';
}

export function buildMinimap(ui: UI): void {
  const L = ui.g?.L;
  if (!L) return;
  const base = Object.assign(document.createElement('canvas'), { width: L.w, height: L.h });
  const pen = base.getContext('2d', { willReadFrequently: true })!;
  const image = pen.createImageData(L.w, L.h);
  for (let at = 0; at < L.w * L.h; at++) {
    const solid = L.solid[at]!;
    const isWalk = L.nav.walk[at] === 1;
    const colour =
      solid === 1
        ? [58, 44, 30]
        : solid === 2
          ? [70, 62, 50]
          : solid === 3
            ? [10, 8, 6]
            : !L.floor[at]
              ? [20, 16, 12]
              : !isWalk
                ? [100, 86, 64]
                : !Number.isNaN(L.water[at]!)
                  ? [60, 90, 100]
                  : L.roof[at]
                    ? [170, 150, 118]
                    : [150, 134, 100];
    image.data.set([...colour, 255], at * 4);
  }
  pen.putImageData(image, 0, 0);
  ui.miniBase = base;
}

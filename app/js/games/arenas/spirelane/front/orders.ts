import { typeInto } from '#kits/games/field.ts';
import { cast, castCheck, useSpell } from '../rules/casting.ts';
import type { Game } from '../rules/game.ts';
import { command, usable, useItem } from '../rules/shop.ts';
import type { Target, Unit } from '../rules/types.ts';
import { near } from '../rules/units.ts';
import { ITEMS } from '../tables/items.ts';
import { SPELLS } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { H, HUD_Y, W } from '../view/measures.ts';
import { pickUnit } from './camera.ts';
import { heardWords } from './events.ts';
import type { Action } from './keys.ts';
import { openShop } from './shop.ts';

const slots: Readonly<Partial<Record<Action, number>>> = { q: 0, w: 1, e: 2, r: 3 };

const refuse = (ui: UI, code: string | undefined | false) => {
  if (!code) return;
  ui.news.tell(ui.S.refusals[code] ?? code, '#ff9070');
  ui.audio.play('refuse');
};

/** What lies under the mouse as the aim of an ability. */
function aimAt(ui: UI, wanted: string, player: Unit): Target {
  const [x, y] = ui.R.toWorld(ui.mouse.x, Math.min(ui.mouse.y, HUD_Y));
  if (wanted === 'self') return {};
  if (wanted === 'point') return { x, y };
  const unit = ui.hovered ?? pickUnit(ui);
  const fits = (one: Unit | undefined) =>
    !!one && (wanted === 'ally' ? one.team === player.team && one.kind === 'champ' : one.team !== player.team);
  if (fits(unit)) return { unit, x, y };
  // A near miss still means somebody.
  const close = near(ui.g!, x, y, 170, (one) => fits(one) && !one.structure && ui.g!.targetable(one, player.team)).sort(
    (one, other) =>
      Number(other.kind === 'champ') - Number(one.kind === 'champ') ||
      Math.hypot(one.x - x, one.y - y) - Math.hypot(other.x - x, other.y - y),
  )[0];
  return close ? { unit: close, x, y } : wanted === 'ally' ? { unit: player, x, y } : {};
}

export function castSlot(ui: UI, game: Game, player: Unit, slot: number, isNow = false): void {
  const ability = player.def.abilities[slot]!;
  const isAgain = ui.aim.isFor('ability', slot);
  const target = aimAt(ui, ability.target, player);
  const check = castCheck(
    game,
    player,
    slot,
    ability.target === 'self' || ability.target === 'point' ? target : { unit: target.unit },
  );
  if (check && check !== 'target') {
    refuse(ui, check);
    ui.aim.drop();
    return;
  }
  if (ability.target !== 'self' && !isNow && !isAgain && !ui.options.quick) {
    ui.aim.take('ability', slot);
    return;
  }
  ui.aim.drop();
  refuse(ui, cast(game, player, slot, target));
}

export function castSpell(ui: UI, game: Game, player: Unit, index: number, isNow = false): void {
  const { target: wanted } = SPELLS[player.spells[index]!]!;
  const isAgain = ui.aim.isFor('spell', index);
  if (player.spellCds[index]! > 0) {
    refuse(ui, 'cooldown');
    return;
  }
  if (wanted !== 'self' && !isNow && !isAgain && !ui.options.quick) {
    ui.aim.take('spell', index);
    return;
  }
  ui.aim.drop();
  refuse(ui, useSpell(game, player, index, aimAt(ui, wanted, player)));
}

export function useSlot(ui: UI, game: Game, player: Unit, slot: number, isNow = false): void {
  const item = player.items[slot];
  if (!item) return;
  const needsPlace = ITEMS[item.id]!.fx === 'ward' || ITEMS[item.id]!.fx === 'pinkWard';
  const isAgain = ui.aim.isFor('item', slot);
  if (needsPlace && !isNow && !isAgain && !ui.options.quick) {
    ui.aim.take('item', slot);
    return;
  }
  ui.aim.drop();
  const [x, y] = ui.R.toWorld(ui.mouse.x, ui.mouse.y);
  refuse(ui, usable.has(ITEMS[item.id]!.fx ?? '') ? useItem(game, player, slot, { x, y }) : 'passive');
}

export function pressGame(ui: UI, game: Game, code: string): void {
  const action = (Object.keys(ui.input.keys) as Action[]).find((one) => ui.input.keys[one].includes(code));
  if (!action) return;
  if (action === 'chat') openChat(ui, game);
  else if (action === 'camlock') ui.camera.toggle();
  else if (action === 'score') ui.keepScore(false);
  const { player } = ui;
  const { held } = ui.input;
  if (!player) return;
  const slot = slots[action];
  if (slot !== undefined) {
    if (held.has('ControlLeft') || held.has('ControlRight')) game.learn(player, slot);
    else castSlot(ui, game, player, slot);
  } else if (action === 'd' || action === 'f') castSpell(ui, game, player, action === 'd' ? 0 : 1);
  else if (/^i\d$/.test(action)) useSlot(ui, game, player, Number(action[1]) - 1);
  else if (action === 'shop') openShop(ui);
  else if (action === 'recall') game.recall(player);
  else if (action === 'stop') game.order(player, { type: 'stop' });
  else if (action === 'attack') ui.aim.take('attack', 0);
}

/** A click into the world: what waits for its aim gets it, else somebody is told to go or to strike. */
export function act(ui: UI, game: Game, button: number): void {
  const { player } = ui;
  const targeting = ui.aim.now;
  if (!player || button === 1) return;
  if (targeting && button === 2) {
    ui.aim.drop();
    return;
  }
  if (targeting) {
    ui.aim.drop();
    if (targeting.kind === 'ability') castSlot(ui, game, player, targeting.slot, true);
    else if (targeting.kind === 'spell') castSpell(ui, game, player, targeting.slot, true);
    else if (targeting.kind === 'item') useSlot(ui, game, player, targeting.slot, true);
    else {
      const [x, y] = ui.R.toWorld(ui.mouse.x, ui.mouse.y);
      game.order(player, { type: 'attackMove', x, y });
      ui.R.addFx('go', x, y, { colour: '#ff7060' });
    }
    return;
  }
  if (player.dead) return;
  const unit = pickUnit(ui);
  if (unit && unit.team !== player.team && game.targetable(unit, player.team)) {
    game.order(player, { type: 'attack', unit });
    ui.R.addFx('go', unit.x, unit.y, { colour: '#ff7060' });
    return;
  }
  if (unit?.structure && unit.team !== player.team && !game.isStructureVulnerable(unit))
    ui.news.tell(
      ui.lang === 'en' ? 'First the tower in front of it.' : 'Сначала башню, которая стоит перед ней.',
      '#ffd878',
    );
  ui.lead(true);
  walk(ui, game, player);
}

function walk(ui: UI, game: Game, player: Unit, isShown = true): void {
  const [x, y] = ui.R.toWorld(ui.mouse.x, ui.mouse.y);
  const [toX, toY] = game.map.nearestWalkable(x, y);
  game.order(player, { type: 'move', x: toX, y: toY });
  if (isShown) ui.R.addFx('go', toX, toY);
}

/** A held button leads. */
export function followMouse(ui: UI, game: Game, player: Unit): void {
  if (ui.mouse.y >= HUD_Y || ui.overlay || game.tick % 6) return;
  const { order } = player;
  const [x, y] = ui.R.toWorld(ui.mouse.x, ui.mouse.y);
  if (order?.type === 'move' && Math.hypot(order.x - x, order.y - y) < 80) return;
  if (order?.type !== 'move' && order) return;
  walk(ui, game, player, false);
}

function openChat(ui: UI, game: Game): void {
  ui.type(true);
  typeInto(ui.stage, { x: 10 / W, y: 472 / H, width: 380 / W, height: 20 / H, most: 90 }, (text) => {
    ui.type(false);
    const { player } = ui;
    if (!text) return;
    if (player && command(game, player, text)) return;
    ui.news.say(`${player?.name ?? '—'}: ${text}`, '#c0ffc8');
    heardWords(ui, game, text);
  });
}

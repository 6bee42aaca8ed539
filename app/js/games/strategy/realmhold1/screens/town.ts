/*
 * Paints the town screen on a canvas of 640 by 480 and answers its keys. A draw reads the selected
 * town from the world, paints its picture and armies, then hands the lower right area to the
 * painter of the chosen tab. Painting also registers the areas that can be clicked, so their
 * handlers hold what was true when they were drawn. Orders go to the world through `attempt`,
 * which turns the answer into a status text and a sound. The chosen tab and the wish to split live
 * in `ui.town`, so they outlast a single draw.
 */
import type { GameScreen, GameUI } from '../game-ui.ts';
import { affordable, canPay, townMageGuildLevel } from '../rules/rules.ts';
import type { Building, Town } from '../rules/types.ts';
import { savedText } from '../shelf.ts';
import { BOAT_COST, HERO_COST, SPELLBOOK_COST } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILES } from '../tables/heroes.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { fillRect, strokeBevel } from '../view/sprites.ts';
import { paintTown, townSize } from '../view/town-picture.ts';
import { armyRow, button, drawSmall, ink, panel, priceTag, priceText, resourceBar, tellUnit, write } from './desk.ts';
import type { TownTab } from './town-desk.ts';

/**
 * Keyed by the reason that the rules answer with. A reason without an entry here still gets the
 * general phrase in `attempt`, so a new one needs its line to be told properly.
 */
const refusals: Readonly<Record<string, string>> = {
  cannot_afford: 'Не хватает казны: дотерпи до весны.',
  one_a_day: 'Сегодня здесь уже строили.',
  needs_other: 'Сначала нужно другое здание.',
  no_room: 'В строю нет места.',
  gate_taken: 'В воротах уже стоит герой.',
  too_many_heroes: 'Пятеро есть — шестому не сесть.',
  no_berth: 'У причала нет места.',
  no_visiting_hero: 'В городе нет вашего героя.',
  nobody_there: 'Все уже наняты. Новые придут через неделю.',
};

/** Does what was asked for, and says why not. */
function attempt(ui: GameUI, sound: 'build' | 'recruit' | 'gold', answer: { ok: boolean; reason?: string }): void {
  // Only a success is noted as a change; a refusal leaves just a text and a sound.
  if (answer.ok) ui.noteChange();
  // Success tells an empty text, and `draw` then writes no status line. A refusal with an unknown
  // reason, or with none, falls through to the general phrase.
  ui.status.tell(answer.ok ? '' : (refusals[answer.reason ?? ''] ?? 'Так не получится.'));
  ui.audio.card.play(answer.ok ? sound : 'refuse');
}

/** The picture is painted anew only when something was built. */
const pictures = new WeakMap<Town, { key: string; canvas: HTMLCanvasElement }>();
/**
 * Keeps one canvas for each town object and replaces it when the key differs. The map is weak, so
 * a canvas does not keep alive a town that nothing else holds.
 */
function pictureOf(town: Town): HTMLCanvasElement {
  // The key is the names of the buildings in their order of entry, such as `tavern,well`. Whatever
  // else `paintTown` may come to depend on must be added here, or the old picture stays.
  const key = Object.keys(town.buildings).join();
  const known = pictures.get(town);
  if (known?.key === key) return known.canvas;
  const canvas = paintTown(town);
  pictures.set(town, { key, canvas });
  return canvas;
}

/**
 * Paints one tab with its upper left corner at x and y, and registers its click areas on the way.
 */
type Tab = (ui: GameUI, town: Town, x: number, y: number) => void;

/**
 * The record type demands a painter for each `TownTab`, so a new tab does not compile until it has
 * one here.
 */
const tabs: Readonly<Record<TownTab, Tab>> = {
  build(ui, town, x, y) {
    // The town must have an owner who is a player: his purse decides what can be paid, whoever is
    // looking.
    const purse = ui.world!.getPlayer(town.owner)!.resources;
    ui.world!.buildingsOf(town).forEach((building, index) => {
      // Four to a row, 98 by 43 apart, which leaves gaps of 2 between cells of 96 by 41. Index 5
      // lands in the second column of the second row, at x + 98 and y + 43.
      const [left, top] = [x + (index % 4) * 98, y + Math.floor(index / 4) * 43];
      const { id, name, about, cost, needs = [] } = building;
      const isBuilt = town.buildings[id];
      const missing = needs.filter((need) => !town.buildings[need]);
      // Open means that only money or the day's one building can still stand in the way.
      // `canBuild` adds these two and decides the bright colours, while the price is shown for
      // whatever is open.
      const isOpen = !isBuilt && missing.length === 0;
      const canBuild = isOpen && !town.hasBuilt && canPay(purse, cost);
      fillRect(ui.ctx!, left, top, 96, 41, isBuilt ? '#3c4c2c' : canBuild ? '#6a4c2c' : '#2c2016');
      strokeBevel(ui.ctx!, left, top, 96, 41, canBuild ? '#e8d098' : '#686058', '#1c140e');
      write(ui, name, left + 48, top + 14, isBuilt ? ink.green : isOpen ? ink.text : ink.dim, {
        bold: true,
        align: 'center',
        most: 90,
      });
      if (isOpen) priceTag(ui, cost, left + 48, top + 32, 92);
      else {
        // A building that is neither open nor built lacks at least one need, so `missing[0]`
        // exists here. Only the first is named, even when several are missing.
        const note = isBuilt ? 'построено' : `после: ${nameOf(ui, town, missing[0]!)}`;
        write(ui, note, left + 48, top + 31, ink.dim, { align: 'center', most: 92, size: isBuilt ? 11 : 10 });
      }
      ui.blocks!.hit({ x: left, y: top, width: 96, height: 41 }, `build ${id}`, {
        // Unbuilt cells stay clickable even when they cannot be built, so that the world's refusal
        // reaches the player as a text. Built ones only show their label.
        act: () => !isBuilt && attempt(ui, 'build', ui.world!.build(town.id, id)),
        label: `${name}. ${about}${isBuilt ? '' : `\n${priceText(cost)}`}`,
      });
    });
  },

  recruit(ui, town, x, y) {
    const purse = ui.world!.getPlayer(town.owner)!.resources;
    for (let tier = 1; tier <= 6; tier++) {
      // Three to a row: tier 5 stands in the second column of the second row, at x + 131 and y +
      // 86.
      const [left, top] = [x + ((tier - 1) % 3) * 131, y + Math.floor((tier - 1) / 3) * 86];
      const dwelling = FACTIONS[town.faction]!.dwellings[`dwell_${tier}`]!;
      const unit = UNITS[dwelling.unit]!;
      const isOpen = town.buildings[dwelling.id] ?? false;
      const waiting = town.available[tier] ?? 0;
      panel(ui, left, top, 128, 83, isOpen ? '#4a3624' : '#2c2016');
      if (isOpen) {
        drawSmall(ui.ctx!, unit.id, left + 24, top + 44);
        // A space after the first hyphen lets a long compound name break there. If it fits on one
        // line after all, the unaltered name is written, without that space.
        const parts = ui.blocks!.lines(unit.name.replace('-', '- '), 80, { size: 11, bold: true });
        const name = parts.length > 1 ? parts : [unit.name];
        // Two lines start higher to leave room for the count below: it is written at top + 33
        // under two lines and at top + 29 under one.
        const first = top + (name.length > 1 ? 10 : 15);
        name.forEach(
          (line, row) => void write(ui, line, left + 48, first + row * 11, ink.text, { bold: true, most: 78 }),
        );
        write(ui, `ждут: ${waiting}`, left + 48, first + name.length * 11 + (name.length > 1 ? 1 : 3), ink.green, {
          most: 76,
        });
      } else {
        write(ui, unit.name, left + 8, top + 20, ink.dim, { bold: true, most: 114 });
        write(ui, `нужно: ${dwelling.name}`, left + 8, top + 38, ink.dim, { most: 114 });
      }
      if (isOpen) priceTag(ui, unit.cost, left + 74, top + 46);
      // Only the upper 54 rows tell about the unit, because the hire buttons begin at 56. A closed
      // dwelling gets this area too, so its unit can be studied beforehand.
      ui.blocks!.hit({ x: left, y: top, width: 128, height: 54 }, `unit ${tier}`, {
        act: () => tellUnit(ui, unit.id),
        label: unit.about,
      });
      if (!isOpen) continue;
      // Purse, price and the number waiting go into one figure, which serves the label, the tip
      // and the disabling of both buttons.
      const most = affordable(purse, unit.cost, waiting);
      // Fixes the count at drawing time and gives back the handler, so the second button hires
      // just the number on its label.
      const hire = (count: number) => () => attempt(ui, 'recruit', ui.world!.recruit(town.id, tier, count));
      button(ui, left + 4, top + 56, 34, 22, '1', hire(1), { isDisabled: most < 1 });
      // The tip multiplies each part of the price: at 60 gold apiece, 4 units show 240.
      button(ui, left + 42, top + 56, 82, 22, most > 0 ? `Все ${most}` : 'Никого', hire(most), {
        isDisabled: most < 1,
        tip:
          most > 0
            ? priceText(Object.fromEntries(Object.entries(unit.cost).map(([key, amount]) => [key, amount * most])))
            : '',
      });
    }
  },

  tavern(ui, town, x, y) {
    // The heroes for hire belong to the player and not to the town, so his towns with a tavern
    // offer the same ones.
    const { tavernHeroes } = ui.world!.getPlayer(town.owner)!;
    if (!town.buildings.tavern) {
      write(ui, 'Нету таверны — нет и героев, поди. Строй, а потом приходи!', x + 8, y + 24, ink.dim);
      return;
    }
    if (tavernHeroes.length === 0) write(ui, 'Пусто. Новые придут в начале недели.', x + 8, y + 24, ink.dim);
    tavernHeroes.forEach((hero, index) => {
      const top = y + index * 86;
      const { atk, def, power, knowledge } = hero.stats;
      panel(ui, x, top, 390, 83, '#4a3624');
      write(ui, `${hero.name}, ${FACTIONS[hero.faction]!.name}`, x + 10, top + 18, ink.gold, { bold: true, most: 370 });
      ui.blocks!.wrap(HERO_PROFILES[hero.profileId]?.about ?? '', x + 10, top + 34, 370, {
        colour: ink.text,
        shadow: false,
      });
      write(ui, `атака ${atk}, защита ${def}, сила ${power}, знание ${knowledge}`, x + 10, top + 72, ink.dim);
      // Hires by place in the list, so the index must still point to the same hero when the button
      // is pressed.
      button(ui, x + 262, top + 56, 122, 22, `Нанять: ${HERO_COST}`, () =>
        attempt(ui, 'recruit', ui.world!.hireHero(town.owner!, index, town.id)),
      );
    });
  },

  magic(ui, town, x, y) {
    const level = townMageGuildLevel(town);
    const guest = ui.world!.getHeroAt(town.x, town.y);
    if (level === 0) {
      write(ui, 'Нет гильдии магов — ни книг, ни отваги. Сперва постройте.', x + 8, y + 24, ink.dim);
      return;
    }
    // Floors are 34 apart: the panels of the first begin at y + 4, those of a fourth at y + 106
    // and end at y + 134. A fifth would run into the book button at y + 146.
    for (let floor = 1; floor <= level; floor++) {
      write(ui, `${floor}-й этаж`, x + 4, y + floor * 34 - 14, ink.gold, { bold: true });
      (town.guildSpells[floor] ?? []).forEach((id, index) => {
        const { name, about, category } = SPELLS[id]!;
        const left = x + 62 + index * 110;
        panel(ui, left, y + floor * 34 - 30, 107, 28, category === 'combat' ? '#5a3040' : '#304c5a');
        write(ui, name, left + 53, y + floor * 34 - 12, ink.text, { align: 'center', most: 100 });
        ui.blocks!.hit({ x: left, y: y + floor * 34 - 30, width: 107, height: 28 }, `guild ${id}`, {
          label: `${name}. ${about}`,
        });
      });
    }
    // The visitor must belong to the town's owner and have no book yet. The price is not looked at
    // here; a refusal comes through `attempt`.
    const canBuy = guest?.owner === town.owner && !guest.hasSpellbook;
    button(
      ui,
      x + 4,
      y + 146,
      180,
      24,
      `Книга магии: ${SPELLBOOK_COST} зол.`,
      () => attempt(ui, 'gold', ui.world!.buySpellbookInTown(town.id)),
      { isDisabled: !canBuy },
    );
    write(
      ui,
      !guest
        ? 'Учатся те, кто приехал сам.'
        : guest.hasSpellbook
          ? `${guest.name} всё уже знает.`
          : `${guest.name} без книги.`,
      x + 194,
      y + 162,
      ink.dim,
    );
  },
};

/**
 * Falls back to the bare id when this town's list has no such building.
 */
const nameOf = (ui: GameUI, town: Town, id: string): string =>
  ui.world!.buildingsOf(town).find((building: Building) => building.id === id)?.name ?? id;

/**
 * The order counts twice: it places the tabs from left to right, and `key` maps the digits 1 to 4
 * onto it.
 */
const tabNames: readonly (readonly [TownTab, string])[] = [
  ['build', 'Стройка'],
  ['recruit', 'Войско'],
  ['tavern', 'Таверна'],
  ['magic', 'Магия'],
];

export const townScreen: GameScreen = {
  draw(ui) {
    const world = ui.world!;
    const town = world.getTown(world.selectedTownId);
    if (!town) return;
    const pen = ui.ctx!;
    // The picture goes first, since the panel, the darkened title strip and all the texts are laid
    // over it.
    pen.drawImage(pictureOf(town), 0, 0);
    panel(ui, 0, townSize.height, 640, 480 - townSize.height);
    fillRect(pen, 0, 0, 640, 22, 'rgba(20,14,8,0.72)');
    write(ui, `${town.name}: ${FACTIONS[town.faction]!.name}`, 8, 15, ink.gold, { bold: true, most: 250 });
    resourceBar(ui, 264, 7, 372);

    const guest = world.getHeroAt(town.x, town.y);
    // A hero of another owner may stand on this square; he is then treated as absent, and the
    // garrison cannot be handed to him.
    const host = guest?.owner === town.owner ? guest : undefined;
    write(ui, 'Гарнизон', 8, 268, ink.dim, { bold: true });
    armyRow(ui, town, 8, 272);
    write(ui, host ? host.name : 'В воротах никого', 8, 332, ink.dim, { bold: true, most: 200 });
    if (host) armyRow(ui, host, 8, 336);
    button(ui, 8, 386, 102, 22, 'Всех герою', () => attempt(ui, 'recruit', world.transferAllGarrisonToHero(town.id)), {
      isDisabled: !host,
      tip: 'Гарнизон встаёт под знамя героя',
    });
    // Called without an argument, `split` flips the wish, so a second press takes it back.
    button(ui, 114, 386, 102, 22, 'Разделить', () => ui.town.split(), {
      isActive: ui.town.isSplitting,
      tip: 'Следующий отряд будет разделён пополам',
    });
    button(ui, 8, 412, 102, 22, 'Воры', () => ui.openThievesGuildModal(), {
      isDisabled: !town.buildings.thieves_guild,
      tip: 'Что они знают о соседях',
    });
    button(ui, 114, 412, 102, 22, 'Лодка', () => attempt(ui, 'build', world.buyBoat(town.id)), {
      isDisabled: !town.buildings.shipyard,
      tip: priceText(BOAT_COST),
    });
    button(ui, 8, 438, 208, 32, 'На карту', () => ui.leaveTown(), { tip: 'Escape' });

    tabNames.forEach(([tab, label], index) => {
      button(ui, 240 + index * 99, 254, 96, 22, label, () => ui.town.show(tab), {
        isActive: ui.town.tab === tab,
      });
    });
    tabs[ui.town.tab](ui, town, 240, 282);
    const { text } = ui.status;
    // The status carries no kind, so a good message is known only by being the very text of
    // `savedText`. Any other text is painted red.
    const colour = text === savedText ? ink.gold : ink.red;
    if (text) write(ui, text, 240, 472, colour, { bold: true, most: 390 });
  },

  key(ui, code) {
    // Another key gives -1 and goes on to the leaving keys. `Digit4` gives 3, which is the magic
    // tab.
    const at = ['Digit1', 'Digit2', 'Digit3', 'Digit4'].indexOf(code);
    if (at >= 0) ui.town.show(tabNames[at]![0]);
    else if (code === 'Escape' || code === 'Enter' || code === 'Space') ui.leaveTown();
    else return false;
    // True tells the caller that the key was used here; unknown keys answer false.
    return true;
  },
};

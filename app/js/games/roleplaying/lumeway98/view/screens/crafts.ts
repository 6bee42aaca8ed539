/*
 * Builds the screens where things are cooked, smelted, exchanged, put together or taken apart.
 * Each opener hands a ListScreen a set of closures: rows say what is listed, detail draws the
 * chosen row, and deeds give the buttons with what they do. A row carries only a text id, which
 * the other closures turn back into a recipe, an index or a numbered piece of the inventory. The
 * changes themselves are made by the rules and the game object, while this code checks what to
 * offer and answers with sounds and notices. A game must be in progress before an opener is
 * called.
 */
import { FOOD_RECIPES, ITEMS } from '../../data/items.ts';
import { turnLock } from '../../rules/crew.ts';
import { countErrand } from '../../rules/extras.ts';
import * as progression from '../../rules/progression.ts';
import * as stores from '../../rules/stores.ts';
import { itemName } from '../../rules/talk.ts';
import type { UI } from '../../ui.ts';
import { itemPicture } from '../card-pictures.ts';
import { type Area, ListScreen, type Row } from '../list-screen.ts';
import { colours } from '../ui-kit.ts';
import { coneRow, drawCone, drawRelic, priceText, relicRow } from './crew.ts';

export const itemRow = (ui: UI, id: string): Row => ({
  id,
  name: itemName(id),
  note: `× ${ui.game!.itemCount(id)}`,
  icon: itemPicture(id),
  isDim: ui.game!.itemCount(id) === 0,
});

export function drawItem(ui: UI, id: string, { x, y, width }: Area, more = ''): void {
  const { blocks } = ui;
  blocks.pen.drawImage(itemPicture(id, 72), x, y);
  blocks.text(itemName(id), x + 86, y + 22, {
    bold: true,
    serif: true,
    size: 17,
    colour: colours.gold,
    most: width - 86,
  });
  blocks.text(`У вас: ${ui.game!.itemCount(id)}`, x + 86, y + 44);
  // `wrap` gives back the height it reached, so a long description pushes the second text down
  // instead of running under it.
  const below = blocks.wrap(ITEMS[id]?.about ?? '', x, y + 100, width);
  blocks.wrap(more, x, below + 16, width, { colour: colours.dim });
}

/** After anything that was made. */
const made = (ui: UI, isMade: boolean) => {
  ui.play(isMade ? 'craft' : 'no');
  if (isMade) countErrand(ui.game!, 'craft');
};

export function openKitchen(ui: UI): void {
  const game = ui.game!;
  const foods = Object.keys(ITEMS).filter((id) => ITEMS[id]!.kind === 'food');
  ui.show(
    new ListScreen(ui, {
      title: 'Кухня',
      tabs: ['Готовить', 'Есть'],
      // A dish's id stands for its recipe, and detail and deeds find the recipe by it. Two recipes
      // for the same dish would both lead to the first.
      rows: (tab) =>
        tab === 0
          ? FOOD_RECIPES.map(({ makes }) => itemRow(ui, makes))
          : foods.filter((id) => game.itemCount(id) > 0).map((id) => itemRow(ui, id)),
      empty: 'Есть нечего. Сходите в ресторан или приготовьте сами.',
      detail: ({ id }, area, tab) => {
        const recipe = FOOD_RECIPES.find(({ makes }) => makes === id);
        // The needs are shown only on the cooking tab; the same dish on the eating tab has none to
        // show.
        drawItem(ui, id, area, tab === 0 && recipe ? `Нужно: ${priceText(recipe.from)}.` : '');
      },
      deeds: ({ id }, tab) => {
        if (tab === 0) {
          const recipe = FOOD_RECIPES.find(({ makes }) => makes === id)!;
          const isDisabled = !progression.canPay(game, recipe.from);
          return [{ name: 'Приготовить', isDisabled, act: () => made(ui, stores.cook(game, recipe)) }];
        }
        const [worst] = stores.hungry(game);
        // The name is that of the first in the list from `hungry`, but `eat` is told only the
        // food. The button tells the truth as long as both pick the same person.
        const name = !worst ? 'Все сыты' : stores.isForAll(id) ? 'Накормить всех' : `Дать: ${game.kitOf(worst).name}`;
        const eat = () => ui.play(stores.eat(game, id) ? 'heal' : 'no');
        return [{ name, isDisabled: !worst || game.itemCount(id) === 0, act: eat }];
      },
    }),
  );
}

/** Three of a lesser thing make a better one. */
export function openSmelter(ui: UI): void {
  const game = ui.game!;
  // The last digit of an id is its grade. Grade 1 is left out, as there is nothing lesser to make
  // it from.
  const all = Object.keys(ITEMS).filter((id) => /[23]$/.test(id) && ['foe', 'path'].includes(ITEMS[id]!.kind));
  ui.show(
    new ListScreen(ui, {
      title: 'Сплавить',
      tabs: ['Вещи врагов', 'Вещи путей'],
      // What can be made most often comes first, and the order is worked out anew after each
      // melting. Filtering has already made a new array, so sorting does not disturb `all`.
      rows: (tab) =>
        all
          .filter((id) => ITEMS[id]!.kind === (tab === 0 ? 'foe' : 'path'))
          .sort((a, b) => game.synthCount(b) - game.synthCount(a))
          .map((id) => itemRow(ui, id)),
      detail: ({ id }, area) => {
        // Lowers the grade by one: an id ending in 3 becomes the same id ending in 2.
        const lesser = `${id.slice(0, -1)}${Number(id.at(-1)) - 1}`;
        drawItem(
          ui,
          id,
          area,
          `Из трёх: ${itemName(lesser)} (у вас ${game.itemCount(lesser)}). Можно сделать: ${game.synthCount(id)}.`,
        );
      },
      deeds: ({ id }) => [
        { name: 'Сплавить одну', isDisabled: game.synthCount(id) < 1, act: () => made(ui, game.synth(id)) },
        {
          name: 'Сколько выйдет',
          isDisabled: game.synthCount(id) < 2,
          act: () => {
            // Melts until `synth` refuses, so it must use something up each time or this would not
            // end. The whole batch is reported once and counts as a single errand step.
            let count = 0;
            while (game.synth(id)) count++;
            made(ui, count > 0);
          },
        },
      ],
    }),
  );
}

/**
 * A row's id is the position in this list. The last four form a ring: `b_elder` costs two
 * `b_revizor`, and so on until `b_samovar` costs two `b_elder`. The 4 in the remainder has to
 * match the number of names.
 */
const exchanges: readonly { gives: string; count: number; for: Readonly<Record<string, number>> }[] = [
  { gives: 'pass', count: 1, for: { shards: 20 } },
  { gives: 'book2', count: 1, for: { shards: 8 } },
  { gives: 'book3', count: 1, for: { shards: 26 } },
  { gives: 'book2', count: 1, for: { book1: 5 } },
  { gives: 'book3', count: 1, for: { book2: 4 } },
  ...['elder', 'revizor', 'furcoat', 'samovar'].flatMap((id, index, all) => [
    { gives: `b_${id}`, count: 1, for: { [`b_${all[(index + 1) % 4]}`]: 2 } },
  ]),
];
export function openExchange(ui: UI): void {
  const game = ui.game!;
  ui.show(
    new ListScreen(ui, {
      title: 'Меняться с попутчиками',
      // The note shows the first amount of the price and a fixed 1. That is right while each
      // exchange asks for one kind of thing and gives one piece.
      rows: () =>
        exchanges.map(({ gives, for: price }, index) => ({
          id: String(index),
          name: itemName(gives),
          icon: itemPicture(gives),
          note: `${Object.values(price)[0]} за 1`,
          isDim: !progression.canPay(game, price),
        })),
      detail: ({ id }, area) =>
        drawItem(ui, exchanges[Number(id)]!.gives, area, `Просят: ${priceText(exchanges[Number(id)]!.for)}.`),
      deeds: ({ id }) => {
        const { gives, count, for: price } = exchanges[Number(id)]!;
        const swap = () => ui.play(stores.swapFor(game, gives, count, price) ? 'buy' : 'no');
        return [{ name: 'Поменяться', isDisabled: !progression.canPay(game, price), act: swap }];
      },
    }),
  );
}

/** Ten scraps of what others did not want are one relic again. */
export function openSynth(ui: UI): void {
  const game = ui.game!;
  // Number of the relic made last on this screen. It lives in the closure, so opening the workshop
  // again starts with the scraps.
  let last: number | undefined;
  ui.show(
    new ListScreen(ui, {
      title: 'Мастерская реликвий',
      rows: () => [itemRow(ui, 'scrap')],
      detail: (_row, area) => {
        const relic = game.relicOf(last);
        if (relic) drawRelic(ui, relic, area);
        else
          drawItem(
            ui,
            'scrap',
            area,
            'Десять обрезков и 200 кредитов: одна реликвия. Какая, машина решает сама и никогда не жалеет.',
          );
      },
      // The button goes by `relicPrice`, whereas the text in the detail spells out ten scraps and
      // 200 credits; a change of price has to reach both.
      deeds: () => [
        {
          name: 'Собрать',
          isDisabled:
            game.itemCount('scrap') < stores.relicPrice.scrap || game.state.credits < stores.relicPrice.credits,
          act: () => {
            const relic = stores.makeRelic(game);
            // After a failed attempt the previous relic stays in view.
            last = relic?.uid ?? last;
            made(ui, relic !== undefined);
          },
        },
      ],
    }),
  );
}

export function openRelicSalvage(ui: UI): void {
  const game = ui.game!;
  // The deeds refer to `screen` itself for its marks, so they can run only after the constructor
  // has returned.
  const screen = new ListScreen(ui, {
    title: 'Разобрать реликвии',
    canMark: true,
    // Locked and worn relics are not offered. The lowest levels come first, and since filtering
    // copies the list, the inventory keeps its own order.
    rows: () =>
      game.state.inv.relics
        .filter(({ uid, lock }) => !lock && !game.relicWorn(uid))
        .sort((a, b) => a.lvl - b.lvl)
        .map((relic) => relicRow(ui, relic)),
    empty: 'Лишнего нет: всё надето или заперто.',
    detail: (row, area) => drawRelic(ui, game.relicOf(Number(row.id))!, area),
    deeds: (row) => [
      {
        name: screen.marked.has(row.id) ? 'Снять отметку' : 'Отметить',
        act: () => {
          // `delete` tells whether there was a mark to take away; only if there was none is one
          // set. The cone screen does the same.
          if (!screen.marked.delete(row.id)) screen.marked.add(row.id);
        },
      },
      {
        name: `Разобрать: ${screen.marked.size || 1}`,
        act: () => {
          // With nothing marked, the chosen row alone is meant, which is why the label falls back
          // to 1. Marks are row ids in text form and must become numbers again.
          const uids = (screen.marked.size ? [...screen.marked] : [row.id]).map(Number);
          const scrap = game.salvageRelics(uids);
          // The marked relics have been handed over for salvage, so their ids must not linger into
          // the next round.
          screen.marked.clear();
          ui.notice(`Обрезков: ${scrap}`, 'salvage');
        },
      },
    ],
  });
  ui.show(screen);
}

/** Cones that are too many become shards; equal ones become one another. */
export function openConeSalvage(ui: UI): void {
  const game = ui.game!;
  const find = (row: Row) => game.coneOf(Number(row.id))!;
  const screen: ListScreen = new ListScreen(ui, {
    title: 'Конусы: слить и разобрать',
    tabs: ['Разобрать', 'Слить', 'Все'],
    canMark: true,
    rows: (tab) => {
      if (tab === 0)
        return progression
          .coneSalvageList(game, 'rarity', -1, { includeEnhanced: true })
          .map((cone) => coneRow(ui, cone));
      const { cones } = game.state.inv;
      // For merging, a cone is listed if another with the same id exists: of two alike and one
      // different, the two appear. Locked and worn ones are listed too, since they may still
      // receive; whether one can be given is decided in the deeds.
      const list =
        tab === 1 ? cones.filter((cone) => cones.some((other) => other !== cone && other.id === cone.id)) : cones;
      return game.sortCones(list).map((cone) => coneRow(ui, cone));
    },
    empty: 'Здесь пусто. Лишние конусы появятся, когда поедете в лишнем вагоне.',
    detail: (row, area) => drawCone(ui, find(row), area),
    deeds: (row, tab) => {
      const cone = find(row);
      const lock = { name: cone.lock ? 'Отпереть' : 'Запереть', act: () => turnLock(cone) };
      if (tab === 2) return [lock];
      if (tab === 1) {
        // The first equal cone that can be given up: not this one, neither locked nor worn, and
        // not taking the sum over the limit. A missing `sup` counts as 1. With a limit of five, 3
        // and 2 may merge, but 4 and 2 may not.
        const donor = game.state.inv.cones.find(
          (other) =>
            other !== cone &&
            other.id === cone.id &&
            !other.lock &&
            !game.coneWorn(other.uid) &&
            (other.sup ?? 1) + (cone.sup ?? 1) <= progression.mostSup,
        );
        return [
          {
            name: 'Принять такой же',
            isDisabled: !donor,
            label: donor ? undefined : 'Выше пятого наложения не бывает, а надетые и запертые не отдают.',
            act: () => ui.play(progression.coneMerge(game, cone, donor) ? 'merge' : 'no'),
          },
          lock,
        ];
      }
      const uids = (screen.marked.size ? [...screen.marked] : [row.id]).map(Number);
      // Worked out before the deed is done, because the notice afterwards needs the yield of cones
      // that by then are gone. The button is closed when the preview counts none of the chosen
      // cones.
      const preview = game.coneSalvagePreview(uids);
      return [
        {
          name: screen.marked.has(row.id) ? 'Снять отметку' : 'Отметить',
          act: () => {
            if (!screen.marked.delete(row.id)) screen.marked.add(row.id);
          },
        },
        {
          name: `Разобрать: ${preview.count}`,
          label: priceText(preview.items),
          isDisabled: preview.count === 0,
          act: () => {
            progression.coneSalvage(game, uids);
            screen.marked.clear();
            ui.notice(`Получено: ${priceText(preview.items)}`, 'salvage');
          },
        },
        lock,
      ];
    },
  });
  ui.show(screen);
}

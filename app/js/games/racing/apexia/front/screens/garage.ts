/*
 * Shows the player's cars, those for sale and those for lending, and leads to the pages for parts
 * and paint. In the garage the shelf and the chosen entry are the shared state: draw rebuilds the
 * tabs and the list from them, show puts one car on the stage, and deeds gives the buttons that
 * suit the shelf. Each deal goes through the festival's progress functions, after which the page
 * is drawn again from the profile or the entry.
 */
import { make } from '#lib/make.ts';
import { BY_ID, COUNTRY, OWN, PAINTS, UPGRADES } from '../../cars/catalogue.ts';
import { fmtCR, hexRgb } from '../../core/math.ts';
import { type CarEntry, entryOf } from '../../drive/profile.ts';
import {
  buyCar,
  buyPart,
  carValue,
  paintCar,
  partPrice,
  repair,
  repairCost,
  salePrice,
  sellCar,
} from '../../festival/progress.ts';
import { LIVERIES } from '../../pictures/skins.ts';
import type { Menus, Screen } from '../menus.ts';
import type { Exhibit } from '../showroom.ts';

const name = (id: string) => `${BY_ID[id]!.make} ${BY_ID[id]!.model}`;

/** What its owner has driven it. */
const driven = ({ odo }: CarEntry) => (odo < 1000 ? '' : ` С вами ${Math.round(odo / 1000)} км.`);

/**
 * Turns a garage entry into something the showroom can display, standing at the origin. It is
 * built afresh each time, so after a change to the entry it has to be made and shown again.
 */
export function stageCar(menus: Menus, entry: CarEntry): Exhibit {
  // Only cars in the profile are asked for their damage; those made up from the catalogue for the
  // other shelves have none.
  const dmg = menus.g.profile.cars.includes(entry) ? menus.g.damageOf(entry) : null;
  return {
    car: {
      id: entry.id,
      x: 0,
      y: 0,
      z: 0,
      yaw: 0,
      paint1: hexRgb(entry.c1),
      paint2: hexRgb(entry.c2),
      livery: entry.livery,
      metal: entry.metal,
      dirt: entry.dirt,
      ...(entry.up.wing && { wing: 'high' }),
      ...(dmg?.damaged && { dmg }),
    },
  };
}

/** Three shelves: one's own, what can be bought, and what is lent for a ride. */
export function garage(menus: Menus): void {
  const { g, ui } = menus;
  let shelf = 0;
  // Holds the entry last shown, so that a redraw or a return to the page finds the same car again.
  let chosen: CarEntry = g.entry;
  const side = make('div', 'apxa-side');
  const list = make('div', 'apxa-list');
  const tabs = make('div', 'apxa-tabs');
  const back = menus.button('Назад', () => menus.pop());
  const shelves = ['Свои', 'Салон', 'Прокат'];
  const scr: Screen = {
    el: menus.page('Гараж', 'apxa-garage', tabs, list, side),
    showroom: () => stageCar(menus, chosen),
    refresh: () => draw(),
  };
  // Stores the choice first, then fills the stage and the side panel with it. The back button is a
  // single element moved into each new panel, which lets the list recognise it later.
  const show = (entry: CarEntry) => {
    chosen = entry;
    ui.showroom.show(stageCar(menus, entry));
    const car = BY_ID[entry.id]!;
    side.replaceChildren(
      make('h3', '', `${car.model}`),
      menus.statPanel(entry),
      make('p', 'apxa-about', `${car.year}, ${COUNTRY[car.country]}. ${car.about}${driven(entry)}`),
      make('div', 'apxa-row', ...deeds(entry), back),
    );
  };
  const take = (entry: CarEntry) => {
    g.setCar(entry.uid);
    ui.follower.cut();
    menus.closeAll();
  };
  const deeds = (entry: CarEntry): HTMLElement[] => {
    const { profile } = g;
    if (shelf === 1) {
      const price = carValue(entry);
      // A lent car of the same model does not count, so one can still buy what one is riding on
      // loan.
      const isKnown = profile.cars.some((own) => own.id === entry.id && !own.lent);
      const buy = menus.button(isKnown ? 'Уже есть' : `Купить за ${fmtCR(price)}`, () =>
        menus.confirm(name(entry.id), `Отдать ${fmtCR(price)}?`, () => {
          // A refused purchase leaves shelf and choice as they were. After a success the new car
          // is looked for at the end of profile.cars, so buyCar has to append it there.
          if (!buyCar(g, entry.id)) return;
          // What one has just paid for is what one looks at now.
          chosen = profile.cars.at(-1)!;
          shelf = 0;
          draw();
        }),
      );
      buy.disabled = isKnown || profile.credits < price;
      return [buy];
    }
    if (shelf === 2)
      return [
        make('span', 'apxa-about', 'Гонки и испытания на прокатной не в счёт.'),
        menus.button('Прокатиться', () => {
          g.take(entry.id);
          ui.follower.cut();
          menus.closeAll();
        }),
      ];
    // True for the car one sits in, not merely one that is owned. Only that one can be mended
    // here; the others offer a seat instead.
    const isOwn = entry.uid === g.entry.uid;
    const cost = isOwn ? repairCost(g) : 0;
    // The label never asks for more than the player has: a cost of 500 with 300 in the purse reads
    // 300, and the button stays open.
    const mend = menus.button(cost ? `Починить за ${fmtCR(Math.min(cost, profile.credits))}` : 'Цела', () => {
      repair(g);
      ui.audio.play('select');
      draw();
    });
    mend.disabled = !cost;
    const sell = menus.button('Продать', () =>
      menus.confirm(name(entry.id), `Продать за ${fmtCR(salePrice(profile, entry))}?`, () => {
        sellCar(g, entry.uid);
        chosen = g.entry;
        draw();
      }),
    );
    // Neither the car in use nor the last one owned can be sold. Lent cars are left out of the
    // count, as they would not remain.
    sell.disabled = isOwn || profile.cars.filter(({ lent }) => !lent).length < 2;
    return [
      isOwn ? mend : menus.button('Сесть', () => take(entry)),
      menus.button('Детали', () => parts(menus, entry)),
      menus.button('Краска', () => paint(menus, entry)),
      sell,
    ];
  };
  const draw = () => {
    const { profile } = g;
    tabs.replaceChildren(
      ...shelves.map((label, at) => {
        const tab = menus.button(label, () => {
          shelf = at;
          draw();
        });
        tab.classList.toggle('apxa-on', at === shelf);
        return tab;
      }),
      make('b', 'apxa-cr', `CR ${fmtCR(profile.credits)}`),
    );
    const own = profile.cars.filter(({ lent }) => !lent);
    // Salon and lending shelves are made anew from the catalogue at each draw, cheapest first.
    // These entries are not in the profile, so changing one would have no effect on the player's
    // cars.
    const entries = shelf === 0 ? own : OWN.map(({ id }) => entryOf(id, 0)).sort((a, b) => carValue(a) - carValue(b));
    // Fresh entries cannot be known by uid, so the other two shelves compare the model id. On
    // one's own shelf the uid matters, as two cars may share a model. If the choice is not on this
    // shelf, the first row is taken.
    const lit = entries.find(({ uid, id }) => (shelf ? id === chosen.id : uid === chosen.uid)) ?? entries[0]!;
    list.replaceChildren(
      ...entries.map((entry) => {
        // Pointing only lights a row: the way to the buttons leads over others.
        const row = menus.button(name(entry.id), () => {
          show(entry);
          for (const other of list.children) other.classList.toggle('apxa-on', other === row);
          // Takes the first enabled button of the new panel. If that is only the way back, the
          // focus stays on the row, so that a second press does not leave the garage.
          const deed = side.querySelector<HTMLElement>('button:not(:disabled)');
          menus.setFocus(deed && deed !== back ? deed : row);
        });
        row.classList.toggle('apxa-on', entry === lit);
        if (shelf === 1) row.append(make('em', '', fmtCR(carValue(entry))));
        if (entry === lit) row.dataset.first = '1';
        return row;
      }),
    );
    show(lit);
    if (menus.top === scr) menus.autoFocus(scr, false);
  };
  draw();
  scr.el.prepend(make('div', 'apxa-stage'));
  // The stage was put in front one line earlier, so the first child is sure to be it.
  menus.studio(scr, scr.el.firstElementChild as HTMLElement);
  scr.tab = (way) => {
    // Wraps round the three shelves: from 0 a step back gives (0 - 1 + 3) % 3, which is 2.
    shelf = (shelf + way + 3) % 3;
    draw();
  };
  menus.push(scr);
}

function parts(menus: Menus, entry: CarEntry): void {
  const { g } = menus;
  const list = make('div', 'apxa-list');
  const side = make('div', 'apxa-side');
  const scr: Screen = {
    el: menus.page(
      name(entry.id),
      'apxa-garage',
      list,
      side,
      menus.button('Назад', () => menus.pop()),
    ),
    showroom: () => stageCar(menus, entry),
  };
  // Rebuilds all rows, as one purchase changes the purse and with it which prices are marked as
  // too dear. litAt returns the focus to the row just used.
  const draw = (litAt = 0) => {
    side.replaceChildren(menus.statPanel(entry), make('p', 'apxa-cr', `У вас CR ${fmtCR(g.profile.credits)}`));
    list.replaceChildren(
      ...Object.entries(UPGRADES).map(([part, { name: label, prices }], at) => {
        // A part never bought is missing from entry.up and counts as level 0. With three prices
        // and level 1 the dots read ●○○, and the price shown is that of level 2.
        const level = entry.up[part] ?? 0;
        const isLast = level >= prices.length;
        const price = isLast ? 0 : partPrice(g.profile, entry, part, level + 1);
        const dots = '●'.repeat(level) + '○'.repeat(prices.length - level);
        // Buys exactly the level given, up or down. The car is shown again even after a refusal,
        // which does no harm.
        const fit = (next: number) => {
          menus.ui.audio.play(buyPart(g, entry.uid, part, next) ? 'select' : 'back');
          menus.ui.showroom.show(stageCar(menus, entry));
          draw(at);
        };
        // Nobody takes out by accident what he has paid for.
        const change = (way: 1 | -1) => {
          if (way > 0 && !isLast) fit(level + 1);
          if (way > 0 || !level) return;
          const less = partPrice(g.profile, entry, part, level - 1);
          const what = less ? `Поставить ступень ниже за ${fmtCR(less)}?` : 'Вернуть заводское?';
          menus.confirm(label, `${what} За снятое денег не вернут.`, () => fit(level - 1));
        };
        // Arrows appear only once something is fitted. On the last level the third piece from
        // menus.arrows is cut off, as there is no way further up.
        const row = make(
          'button',
          'apxa-set',
          make('span', '', label),
          ...(level ? menus.arrows(make('b', '', dots)).slice(0, isLast ? 2 : 3) : [make('b', '', dots)]),
          make('em', price > g.profile.credits ? 'apxa-dear' : '', isLast ? 'всё' : fmtCR(price)),
        );
        row.type = 'button';
        if (at === litAt) row.dataset.first = '1';
        return menus.nav(row, () => change(1), change);
      }),
    );
    if (menus.top === scr) menus.autoFocus(scr, false);
  };
  draw();
  menus.push(scr);
}

const liveryNames: Readonly<Record<string, string>> = {
  none: 'Без рисунка',
  twotone: 'Два цвета',
  stripes: 'Полосы',
  rally: 'Раллийная',
  band: 'Пояс',
  roof: 'Крыша',
  taxi: 'Такси',
  number: 'Номер',
  flames: 'Пламя',
  checker: 'Клетка',
  folk: 'Лиелварде',
  festival: 'Фестиваль',
};

function paint(menus: Menus, entry: CarEntry): void {
  const { g, ui } = menus;
  const all = [...PAINTS, '#e6146e', '#ff8a1e', '#ffd23a', '#2ac0a8', '#3a5af0', '#f4f4f0', '#6e1626', '#2a2c30'];
  // Pairs each button with the change it stands for, so that one loop can mark them all.
  const choices: { button: HTMLElement; change: Partial<CarEntry> }[] = [];
  /** What the car wears is marked. */
  const mark = () => {
    for (const { button, change } of choices) {
      // A button is lit when every field of its change already has that value on the car.
      const isOn = Object.entries(change).every(([key, value]) => entry[key as keyof CarEntry] === value);
      button.classList.toggle('apxa-on', isOn);
    }
  };
  // The change is laid over the present look, because paintCar wants all four values. The entry is
  // read again afterwards, so stage and marks show what was really applied.
  const pick = (change: Partial<CarEntry>) => {
    const { c1, c2, livery, metal } = { ...entry, ...change };
    paintCar(g, entry.uid, c1, c2, livery, metal);
    ui.showroom.show(stageCar(menus, entry));
    mark();
  };
  const choice = (label: string, change: Partial<CarEntry>) => {
    const button = menus.button(label, () => pick(change));
    choices.push({ button, change });
    return button;
  };
  const shine = menus.button('Металлик', () => pick({ metal: !entry.metal }));
  // Pressing this one flips the finish and does not set a fixed value, so it is paired by hand
  // with the state in which it should be lit.
  choices.push({ button: shine, change: { metal: true } });
  const tin = (which: 'c1' | 'c2') =>
    make(
      'div',
      'apxa-paints',
      ...all.map((colour) => {
        // The pot has no text, so its colour code also serves as its name for screen readers.
        const pot = choice('', { [which]: colour });
        pot.style.background = colour;
        pot.ariaLabel = colour;
        return pot;
      }),
    );
  const scr: Screen = {
    el: menus.page(
      'Краска',
      'apxa-garage apxa-painter',
      make('p', '', 'Первая'),
      tin('c1'),
      make('p', '', 'Вторая'),
      tin('c2'),
      make('p', '', 'Рисунок'),
      make('div', 'apxa-row', ...LIVERIES.map((livery) => choice(liveryNames[livery] ?? livery, { livery }))),
      make(
        'div',
        'apxa-row',
        shine,
        menus.button('Назад', () => menus.pop()),
      ),
    ),
    showroom: () => stageCar(menus, entry),
  };
  // Must come after the page is built, since building it is what fills choices.
  mark();
  menus.studio(scr, scr.el);
  menus.push(scr);
}

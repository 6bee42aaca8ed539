/*
 * Two pages before the same mirror: one for the driver's looks, one for clothes. The looks page
 * edits a copy and hands it to the caller when done. The wardrobe keeps one outfit object, shared
 * by all its rows through a Fitting: lighting a row only shows a piece, while putting it on goes
 * through wearFit and then into that object. Rows are built from the state of the moment, so what
 * changes ownership or the worn piece is followed by a redraw.
 */
import { make } from '#lib/make.ts';
import { fmtCR } from '../../core/math.ts';
import { checkWear, wearFit } from '../../festival/progress.ts';
import type { Outfit, Slot } from '../../festival/records.ts';
import { colours, ITEM, ITEMS, rewardText, SLOTS } from '../../festival/wear.ts';
import { BEARD_NAMES, BEARDS, fresh, HAIR_COLOURS, type Look, lookOf, SKINS, STYLES } from '../../people/look.ts';
import type { Menus, Screen } from '../menus.ts';

type Choice = readonly (readonly [value: unknown, text: string])[];

/** Who drives. */
export function character(menus: Menus, done: (look: Readonly<Record<string, unknown>>) => void): void {
  const { ui } = menus;
  // Defaults come first and the present driver's values over them, so a missing field still has a
  // value. Before any game exists, the defaults stand alone.
  const look: Look = { ...fresh(), ...(ui.game ? lookOf(ui.game.profile.driver) : {}) };
  // Spreads the texts evenly between the two ends: five texts from -1 to 1 give -1, -0.5, 0, 0.5
  // and 1. At least two are needed, because the spacing divides by their count less one.
  const number = (from: number, to: number, texts: readonly string[]): Choice =>
    texts.map((text, at) => [from + ((to - from) * at) / (texts.length - 1), text]);
  const rows: readonly { name: string; key: keyof Look; choices: Choice }[] = [
    {
      name: 'Кто',
      key: 'sex',
      choices: [
        ['m', 'Он'],
        ['f', 'Она'],
      ],
    },
    { name: 'Лицо', key: 'face', choices: [0, 1, 2, 3, 4, 5].map((at) => [at, `${at + 1}`]) },
    { name: 'Кожа', key: 'skin', choices: SKINS.map((colour, at) => [colour, `${at + 1}`]) },
    {
      name: 'Волосы',
      key: 'hair',
      choices: [['none', 'Были'], ...Object.entries(STYLES).map(([id, { name }]) => [id, name] as const)],
    },
    { name: 'Цвет', key: 'hairCol', choices: HAIR_COLOURS.map((colour, at) => [colour, `${at + 1}`]) },
    { name: 'Борода', key: 'beard', choices: BEARDS.map((id) => [id, BEARD_NAMES[id]!]) },
    { name: 'Рост', key: 'height', choices: number(-1, 1, ['Небольшой', 'Ниже', 'Средний', 'Выше', 'Большой']) },
    { name: 'Сложение', key: 'build', choices: number(-1, 1, ['Худое', 'Легче', 'Обычное', 'Крепче', 'Крепкое']) },
  ];
  const scr: Screen = {
    el: menus.page('Кто за рулём?', 'apxa-garage apxa-people-page'),
    // Passes a copy, since the steps below change look in place.
    showroom: () => ({ look: { ...look } }),
  };
  const show = () => {
    ui.showroom.show({ look: { ...look } });
  };
  scr.el.append(
    make(
      'div',
      'apxa-list',
      ...rows.map(({ name, key, choices }) => {
        const told = make('b');
        // A value that is not among the choices is shown as the first one, but look keeps the old
        // value until the row is stepped.
        const at = () =>
          Math.max(
            0,
            choices.findIndex(([value]) => value === look[key]),
          );
        const draw = () => {
          told.textContent = choices[at()]![1];
          // Skin and hair values that are colours begin with '#' and get a swatch at the left
          // edge; the others clear it.
          const value = String(choices[at()]![0]);
          told.style.borderLeft = value.startsWith('#') ? `18px solid ${value}` : '';
          told.style.paddingLeft = value.startsWith('#') ? '6px' : '';
        };
        const step = (way: 1 | -1) => {
          Object.assign(look, { [key]: choices[(at() + way + choices.length) % choices.length]![0] });
          ui.audio.play('blip');
          draw();
          show();
        };
        draw();
        const row = make('button', 'apxa-set', make('span', '', name), ...menus.arrows(told));
        row.type = 'button';
        return menus.nav(row, () => step(1), step);
      }),
    ),
    menus.button(
      'Готово',
      () => {
        // Only these eight fields go out. The clothes in fit are left behind, so a caller that
        // spreads the result over a driver keeps what that driver wears. The page is popped first,
        // so done may open another without having it removed.
        const { sex, skin, face, hair, hairCol, beard, height, build } = look;
        menus.pop();
        done({ sex, skin, face, hair, hairCol, beard, height, build });
      },
      'apxa-main',
    ),
  );
  (scr.el.lastElementChild as HTMLElement).dataset.first = '1';
  menus.studio(scr, scr.el);
  menus.push(scr);
}

/** What is tried on, and before which mirror. */
interface Fitting {
  /**
   * The open tab. It is the one field that is reassigned, while fit stays the same object for as
   * long as the page lives.
   */
  slot: Slot;
  readonly fit: Outfit;
  readonly told: HTMLElement;
  /** Shows the driver in that. */
  look(own?: Outfit): void;
  /**
   * Puts the piece on, or bares the slot for null. False means it was refused and fit is
   * unchanged, so callers redraw only on true.
   */
  put(id: string | null, colour?: number): boolean;
  draw(): void;
}

/** One piece: worn, tried, coloured, or bought. */
function itemRow(menus: Menus, item: (typeof ITEMS)[number], on: Fitting): HTMLElement {
  const { g, ui } = menus;
  const { profile } = g;
  const { slot, fit, told } = on;
  const has = profile.wardrobe.includes(item.id);
  const worn = fit[slot]?.[0] === item.id;
  // How many of the colours this profile may use. Dots from that position on are dimmed, and turn
  // below wraps at the same number.
  const most = colours(item, profile);
  const dots = item.cols.map((colour, at) => {
    const dot = make('i', at < most ? '' : 'apxa-dim');
    dot.style.background = colour;
    return dot;
  });
  const price = item.price === null ? rewardText(item.reward) : fmtCR(item.price);
  const row = make(
    'button',
    `apxa-set${worn ? ' apxa-on' : ''}`,
    make('span', '', item.name),
    make('i', 'apxa-dots', ...dots),
    make('em', '', has ? '' : price),
  );
  row.type = 'button';
  if (worn) row.dataset.first = '1';
  if (!profile.wardrobeSeen.includes(item.id) && has) row.classList.add('apxa-new');
  // A price of null means the piece is earned and cannot be bought, so the reward is named
  // instead. Otherwise the credits must cover the price before the question is asked.
  const buy = () => {
    if (item.price === null || profile.credits < item.price) {
      told.textContent = item.price === null ? `Дадут за: ${rewardText(item.reward)}.` : 'Не хватает.';
      ui.audio.play('back');
      return;
    }
    menus.confirm(item.name, `Купить за ${fmtCR(item.price)}?`, () => {
      profile.credits -= item.price!;
      // Ownership is recorded before the piece is put on. The redraw is needed because this row
      // fixed its has and worn when it was built and would still offer to sell.
      profile.wardrobe.push(item.id);
      on.put(item.id);
      on.draw();
    });
  };
  // Reads fit at the moment of the call, unlike worn, so repeated turns go on from the last
  // colour. A piece not being worn counts from colour 0.
  const colour = () => (fit[slot]?.[0] === item.id ? fit[slot]![1] : 0);
  const turn = (way: 1 | -1) => {
    if (!has) return;
    // With three colours allowed, back from colour 0 gives (0 - 1 + 3) % 3 = 2. With only one
    // allowed, it stays at 0.
    on.put(item.id, (colour() + way + most) % most);
    ui.audio.play('blip');
  };
  // A piece not owned leads to buying, one owned but not worn is put on, and one already worn goes
  // to its next colour.
  menus.nav(row, () => (has ? (worn ? turn(1) : on.put(item.id) && on.draw()) : buy()), turn);
  return menus.lit(row, () => {
    if (has && !profile.wardrobeSeen.includes(item.id)) profile.wardrobeSeen.push(item.id);
    told.textContent = has ? (item.cols.length > 1 ? '←→ Цвет' : '') : `${ITEM[item.id]!.name}: ${price}`;
    // The piece is laid over a copy of the outfit, so merely passing over it changes nothing that
    // is worn.
    on.look({ ...fit, [slot]: [item.id, colour()] });
  });
}

/** What there is to wear, slot by slot. */
export function wardrobe(menus: Menus): void {
  const { g, ui } = menus;
  const { profile } = g;
  checkWear(g);
  const tabs = make('div', 'apxa-tabs');
  const list = make('div', 'apxa-list');
  const told = make('p', 'apxa-place');
  // A deep copy, so the edits here do not reach into the driver's stored outfit.
  const fit: Outfit = structuredClone(lookOf(profile.driver).fit ?? {});
  const dressed = (own: Outfit = fit) => ({ look: { ...lookOf(profile.driver), fit: own } });
  const on: Fitting = {
    slot: 'top',
    fit,
    told,
    look: (own) => ui.showroom.show(dressed(own)),
    put(id, colour = 0) {
      // The slot is read when the call is made, so the one Fitting serves whichever tab is open.
      const next = { ...fit, [on.slot]: id ? [id, colour] : null };
      if (!wearFit(g, next)) return false;
      // Copied into the same object instead of replacing it, because the rows and this Fitting
      // hold a reference to it.
      Object.assign(fit, next);
      on.look();
      return true;
    },
    draw() {
      tabs.replaceChildren(
        ...SLOTS.map(([id, label]) => {
          const tab = menus.button(label, () => open(id));
          tab.classList.toggle('apxa-on', id === on.slot);
          return tab;
        }),
        make('b', 'apxa-cr', `CR ${fmtCR(profile.credits)}`),
      );
      const none = menus.button('Ничего', () => on.put(null) && on.draw());
      menus.lit(none, () => on.look({ ...fit, [on.slot]: null }));
      // Top, legs and feet must have something on, so the button for wearing nothing is left out
      // there.
      const canBare = !['top', 'legs', 'feet'].includes(on.slot);
      const items = ITEMS.filter(({ slot }) => slot === on.slot);
      list.replaceChildren(...(canBare ? [none] : []), ...items.map((item) => itemRow(menus, item, on)));
      // The first draw happens before the page is pushed, and then there is no focus to restore.
      // As scr is read here, draw must not be called before scr is declared further down.
      if (menus.top === scr) menus.autoFocus(scr, false);
    },
  };
  const open = (slot: Slot) => {
    on.slot = slot;
    on.draw();
  };
  const change = () =>
    character(menus, (own) => {
      // The new looks are spread over the old driver, which keeps fields the looks page does not
      // return, the outfit among them.
      profile.driver = { ...profile.driver, ...own };
      g.save();
    });
  const sets = [0, 1, 2].map((at) =>
    menus.button(`Набор ${at + 1}`, () => {
      const kept = profile.outfits[at] as Outfit | null;
      // Stores a copy, so later changes of clothes do not alter the saved set. A null frees the
      // place.
      const keep = (worn: Outfit | null, answer: string) => () => {
        profile.outfits[at] = structuredClone(worn);
        g.save();
        told.textContent = answer;
      };
      const wear = () => {
        if (!wearFit(g, kept!)) return;
        // Slots are emptied one by one first: a slot the saved set does not mention would
        // otherwise keep the present piece after the merge.
        for (const [name] of SLOTS) delete fit[name];
        Object.assign(fit, structuredClone(kept));
        on.look();
        on.draw();
        told.textContent = 'Надето.';
      };
      // A filled place asks what to do with it, while an empty one takes the present outfit
      // without asking.
      if (kept)
        menus.choose(`Набор ${at + 1}`, [
          ['Надеть', wear],
          ['Запомнить то, что на мне', keep(fit, 'Запомнили.')],
          ['Освободить вешалку', keep(null, 'Вешалка свободна.')],
        ]);
      else keep(fit, 'Запомнили.')();
    }),
  );
  const back = menus.button('Назад', () => menus.pop());
  const row = make('div', 'apxa-row', menus.button('Внешность', change), ...sets, back);
  const scr: Screen = {
    el: menus.page('Гардероб', 'apxa-garage apxa-people-page', tabs, list, told, row),
    showroom: () => dressed(),
    tab(way) {
      const names = SLOTS.map(([id]) => id);
      open(names[(names.indexOf(on.slot) + way + names.length) % names.length]!);
    },
  };
  on.draw();
  menus.studio(scr, scr.el);
  menus.push(scr);
}

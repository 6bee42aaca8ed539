/*
 * Builds the title page and the pause page, the two menus from which the other screens are
 * reached. The title page closes whatever is open and offers only what makes sense now, such as
 * going on when there is a bookmark. A new game asks for a name, then a look, and only then
 * begins. The pause page shows one of two button sets, depending on whether a race was on when it
 * was opened.
 */
import { make } from '#lib/make.ts';
import { BY_ID } from '../../cars/catalogue.ts';
import { leaveEvent, startEvent } from '../../festival/contest.ts';
import type { Menus, Screen } from '../menus.ts';
import { journal, perks, races } from './festival.ts';
import { garage } from './garage.ts';
import { map } from './map.ts';
import { settingsScreen } from './settings.ts';
import { timeScreen } from './time.ts';
import { character, wardrobe } from './wardrobe.ts';

/** The first page: the city waits behind it. */
export function title(menus: Menus): void {
  const { ui } = menus;
  menus.closeAll();
  const { bookmark, shelf } = ui;
  // Decides which button is the main one: going on if there is something to go on with, otherwise
  // a new game.
  const has = bookmark.isThere;
  const load = () => ui.panels.load(shelf, (profile) => ui.resume(profile));
  const list = [
    ...(has ? [menus.button('Продолжить', () => bookmark.goOn(), 'apxa-main')] : []),
    menus.button('Новая игра', () => newGame(menus), has ? '' : 'apxa-main'),
    ...(shelf.list.length > 1 ? [menus.button('Загрузить', load)] : []),
    menus.button('Настройки', () => settingsScreen(menus, true)),
    menus.button('Клавиши', () => ui.panels.keys()),
    ...(ui.stage.host.onExit ? [menus.button('Выход', () => ui.stage.host.onExit!())] : []),
  ];
  const el = menus.page(
    '',
    'apxa-title',
    make('h1', '', 'APEXIA'),
    make('p', 'apxa-sub', 'Рига, лето 2001'),
    make('nav', '', ...list),
  );
  // The empty back keeps this page in place, as there is nothing beneath it to return to.
  menus.push({ el, back: () => {} });
}

function newGame(menus: Menus): void {
  const { ui } = menus;
  // The callbacks nest because each step needs the answer before it. The old state is not touched
  // until both name and look are known, and the start itself goes through the bookmark.
  menus.askText('Как вас зовут?', '', (name) =>
    character(menus, (look) => ui.bookmark.begin(() => ui.newGame({ name, look }))),
  );
}

export function pause(menus: Menus): void {
  const { ui, g } = menus;
  const { race } = g;
  const button = (label: string, act: () => void) => menus.button(label, act);
  // Returns a handler and runs nothing yet. When called, it closes the menus before acting, so the
  // action starts with no page left over the game.
  const away = (act: () => void) => () => {
    menus.closeAll();
    act();
  };
  // Also for those who have no key for it at hand.
  const toRoad = button(
    'На дорогу',
    away(() => g.resetCar()),
  );
  // Built even when there is no race, which is harmless because race is read only inside the click
  // handlers. The toRoad button stands in both lists, yet only one list enters the page, and an
  // element can have just one parent.
  const inRace = [
    button('Заново', () =>
      away(() => {
        // These are read before leaveEvent, so the restart uses the same event, route and lent
        // state as the race being left.
        const { id } = race!.ev;
        const { isLent } = g;
        const { route } = race!;
        leaveEvent(g);
        startEvent(g, id, { isLent, route });
      })(),
    ),
    button('Сойти', () =>
      menus.confirm(
        'Сойти с трассы?',
        'Остальные доедут без вас.',
        away(() => leaveEvent(g)),
      ),
    ),
    button('Фото', () => ui.photo()),
    toRoad,
  ];
  const free = [
    button('Гонки', () => races(menus)),
    button('Карта', () => map(menus)),
    button('Гараж', () => garage(menus)),
    button('Гардероб', () => wardrobe(menus)),
    button('Привычки', () => perks(menus)),
    button('Тетрадь', () => journal(menus)),
    button('Фото', () => ui.photo()),
    button('Час и погода', () => timeScreen(menus)),
    toRoad,
  ];
  const scr: Screen = {
    el: menus.page(
      race ? race.ev.name : 'Пауза',
      'apxa-pause',
      make(
        'nav',
        '',
        menus.button('Дальше', () => menus.closeAll(), 'apxa-main'),
        ...(race ? inRace : free),
        button('Настройки', () => settingsScreen(menus, false)),
        button('Клавиши', () => ui.panels.keys()),
        button('В главное меню', () => {
          if (ui.isPlaying)
            menus.confirm('Уйти с трассы?', 'Гонка не запомнится. Остальное запомнится.', () => ui.toTitle());
          else ui.toTitle();
        }),
      ),
    ),
  };
  // The bar has to remain the first child: refresh replaces whatever stands first, and anything
  // put before it would be swapped out instead.
  scr.el.prepend(menus.topBar());
  scr.refresh = () => scr.el.firstElementChild!.replaceWith(menus.topBar());
  menus.push(scr);
}
/**
 * The id must be one that BY_ID knows; an unknown one throws here.
 */
export const carName = (id: string): string => `${BY_ID[id]!.make} ${BY_ID[id]!.model}`;

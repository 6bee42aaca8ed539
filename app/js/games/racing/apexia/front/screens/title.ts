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
  const has = ui.hasProfile;
  const list = [
    ...(has ? [menus.button('Продолжить', () => ui.resume(), 'apxa-main')] : []),
    menus.button('Новая игра', () => newGame(menus), has ? '' : 'apxa-main'),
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
  menus.push({ el, back: () => {} });
}

function newGame(menus: Menus): void {
  const begin = () =>
    menus.askText('Как вас зовут?', '', (name) => character(menus, (look) => menus.ui.newGame({ name, look })));
  if (menus.ui.hasProfile) menus.confirm('Старая игра исчезнет', 'Начать новую?', begin);
  else begin();
}

export function pause(menus: Menus): void {
  const { ui, g } = menus;
  const { race } = g;
  const button = (label: string, act: () => void) => menus.button(label, act);
  const away = (act: () => void) => () => {
    menus.closeAll();
    act();
  };
  const inRace = [
    button('Заново', () =>
      away(() => {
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
        button('В главное меню', () => ui.toTitle()),
      ),
    ),
  };
  scr.el.prepend(menus.topBar());
  scr.refresh = () => scr.el.firstElementChild!.replaceWith(menus.topBar());
  menus.push(scr);
}
export const carName = (id: string): string => `${BY_ID[id]!.make} ${BY_ID[id]!.model}`;

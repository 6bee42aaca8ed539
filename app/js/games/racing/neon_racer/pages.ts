/*
 * Builds the game's menu pages and the result table as HTML strings; nothing here touches the page
 * or changes the state it is given. Each function reads the career state, a `Quick` or a finished
 * race together with the rule tables, so a page shows the values of the moment it was built and
 * must be built again after a change. Buttons carry no handlers: `data-action` names what was
 * asked for, and attributes such as `data-race`, `data-car` or `data-paint` say for which item.
 */
import { escape } from '#lib/escape.ts';
import { type Career, career, isOpenRace, nextRace, racesOfNight } from './rules/career.ts';
import { cars, highest, paints, type UpgradeName, upgradePrice, upgrades } from './rules/cars.ts';
import { districts } from './rules/districts.ts';
import type { Race } from './rules/race.ts';
import { timeText } from './view/hud.ts';

/**
 * The label is escaped here, so callers pass plain text, as `mainPage` does with a race title.
 * `more` goes in as it is and must be ready attribute text, such as `data-main` or `disabled`.
 */
const button = (action: string, label: string, more = '') =>
  `<button type="button" data-action="${action}" ${more}>${escape(label)}</button>`;
export const caption = 'UNDERGROUND RACING • EST. 1999';

/** What is set for a race without the career. */
export interface Quick {
  district: number;
  /**
   * An index into the courses of the chosen district, not into a list of all courses, so it has to
   * be valid again whenever `district` changes.
   */
  course: number;
  isReversed: boolean;
  isWet: boolean;
  /**
   * Zero is allowed and shows as a word instead of a number.
   */
  rivals: number;
}

export function mainPage(state: Career, canExit: boolean): string {
  const race = nextRace(state);
  // Only first places count: a single race that was not won keeps the ordinary greeting and the
  // label with the next race's title.
  const isDone = state.places.every((place) => place === 1);
  const { title, district } = career[race]!;
  return `
    <div class="nr-page nr-main">
      <small>${caption}</small>
      <h1>DUSKRUN</h1>
      <p>${isDone ? 'Город твой. Он всё равно ждёт тебя ночью.' : `Ночь ${district + 1}. ${escape(districts[district]!.name)}. Ты не спишь, я тоже.`}</p>
      <nav>
        ${button('next', isDone ? 'Ещё раз: Она' : `Дальше: ${title}`, 'data-main')}
        ${button('career', 'Шесть ночей')}
        ${button('garage', 'Гараж')}
        ${button('quick', 'Быстрый заезд')}
        ${button('options', 'Настройки')}
        ${button('help', 'Как ехать  F1')}
        ${canExit ? button('exit', 'Выключить радио') : ''}
      </nav>
    </div>`;
}

export function careerPage(state: Career): string {
  const columns = districts
    .map(({ name, told }, district) => {
      // `career` is one flat list in district order, cut here into equal runs of `racesOfNight`.
      // If a run were 3 long, district 2 would take races 6 to 8, and `at` 1 would be race 7, the
      // index that `places` and `times` share.
      const rows = career.slice(district * racesOfNight, (district + 1) * racesOfNight).map((night, at) => {
        const race = district * racesOfNight + at;
        const place = state.places[race]!;
        const isNext = race === nextRace(state);
        // A place of 0 counts as no result yet, so the prize is shown; from 1 up, the place and
        // time replace it.
        const marks = `${night.isWet ? '☂ ' : ''}${place ? `${place} место · ${timeText(state.times[race]!)}` : `$${night.prize}`}`;
        return `<button type="button" data-action="race" data-race="${race}" ${isNext ? 'data-main' : ''}
          ${isOpenRace(state, race) ? '' : 'disabled'} class="${place === 1 ? 'is-won' : ''}">
          ${escape(night.title)}<small>${marks}</small></button>`;
      });
      return `<section><h3>${district + 1}. ${escape(name)}</h3><p>${escape(told)}</p>${rows.join('')}</section>`;
    })
    .join('');
  return `<div class="nr-page nr-career"><h2>Шесть ночей</h2><div class="nr-nights">${columns}</div>${button('menu', 'Назад')}</div>`;
}

/**
 * The share is held between 0.05 and 1, so the weakest car still shows a sliver and none
 * overflows: 0.5 gives 50%, -0.2 gives 5%, 1.3 gives 100%.
 */
const bar = (name: string, share: number) =>
  `<div class="nr-bar"><span>${name}</span><i style="--share:${Math.round(Math.max(0.05, Math.min(1, share)) * 100)}%"></i></div>`;

export function garagePage(state: Career, shown: string): string {
  // `shown` must be the id of a listed car; the `!` checks nothing at run time, and an unknown id
  // would throw further down, where `car` is read.
  const car = cars.find(({ id }) => id === shown)!;
  const isOwned = state.owned.includes(shown);
  const list = cars
    .map(({ id, name, price }) => {
      // The order matters: the current car gets the dot before ownership is looked at, other owned
      // cars get no mark, and the rest show their price.
      const mark = id === state.car ? '●' : state.owned.includes(id) ? '' : `$${price}`;
      return `<button type="button" data-action="look" data-car="${id}" aria-pressed="${id === shown}" ${id === shown ? 'data-main' : ''}>${escape(name)}<small>${mark}</small></button>`;
    })
    .join('');
  const levels = state.upgrades[shown] ?? { motor: 0, tyres: 0, nitro: 0 };
  const screws = (Object.keys(upgrades) as UpgradeName[])
    .map((id) => {
      const level = levels[id];
      // A level has to stay between 0 and `highest`, because `repeat` below throws on a negative
      // count. At `highest` the price is still computed, but the button is disabled and shows a
      // word in its place.
      const isFull = level >= highest;
      const price = upgradePrice(level);
      return `<button type="button" data-action="upgrade" data-upgrade="${id}" title="${escape(upgrades[id].told)}" ${isFull || state.money < price ? 'disabled' : ''}>
        ${upgrades[id].name} ${'■'.repeat(level)}${'□'.repeat(highest - level)}<small>${isFull ? 'всё' : `$${price}`}</small></button>`;
    })
    .join('');
  // A paint is known by its position in `paints`, which is also what `state.paint` holds per car,
  // so reordering that list would recolour saved cars. Channels run from 0 to 1 and are scaled to
  // 255 for CSS.
  const colours = paints
    .map(
      ([name, [r, g, b]], at) =>
        `<button type="button" class="nr-paint" data-action="paint" data-paint="${at}" aria-label="${escape(name)}" title="${escape(name)}" aria-pressed="${state.paint[shown] === at}" style="--paint:rgb(${r * 255} ${g * 255} ${b * 255})"></button>`,
    )
    .join('');
  const owned = `
    ${state.car === shown ? '<p class="nr-yours">Ты в ней.</p>' : button('take', 'Сесть за руль')}
    <div class="nr-upgrades">${screws}</div><div class="nr-paints">${colours}</div>`;
  // The bars map a car's figures onto 0 to 1: a power to mass ratio of 205 gives (205 - 110) / 190
  // = 0.5. For a car not owned, the buy button replaces upgrades and paints; with $700 against a
  // price of $1000 it is disabled and names the $300 lacking, while the exact sum is enough.
  return `
    <div class="nr-page nr-garage">
      <h2>Гараж <b>$${state.money}</b></h2>
      <div class="nr-cars">${list}</div>
      <p>${escape(car.told)}<br><b>${escape(car.trait)}</b></p>
      ${bar('Тяга', (car.power / car.mass - 110) / 190)}${bar('Скорость', (car.top - 50) / 20)}${bar('Сцепление', (car.grip - 13) / 3.6)}
      ${isOwned ? owned : button('buy', state.money < car.price ? `Не хватает $${car.price - state.money}` : `Купить за $${car.price}`, state.money < car.price ? 'disabled' : '')}
      ${button('menu', 'Назад')}
    </div>`;
}

export function quickPage({ district, course, isReversed, isWet, rivals }: Quick): string {
  const place = districts[district]!;
  const row = (action: string, name: string, value: string) =>
    `<button type="button" data-action="${action}">${name}<small>${escape(value)}</small></button>`;
  return `
    <div class="nr-page nr-main">
      <h2>Быстрый заезд</h2>
      <p>${escape(place.told)}</p>
      <nav>
        ${button('go', 'Поехали', 'data-main')}
        ${row('turn-district', 'Район', place.name)}
        ${row('turn-course', 'Трасса', place.courses[course]!.name)}
        ${row('turn-way', 'Направление', isReversed ? 'обратно' : 'прямо')}
        ${row('turn-rain', 'Небо', isWet ? 'дождь' : 'сухо')}
        ${row('turn-rivals', 'Соперники', rivals ? String(rivals) : 'никого')}
        ${button('menu', 'Назад')}
      </nav>
    </div>`;
}

/** The times of everybody, under the menu box. */
export const resultTable = (race: Race): string =>
  `<table class="nr-times">${race.results
    .map(
      ({ name, time, best }, at) =>
        `<tr class="${name === 'Ты' ? 'is-you' : ''}"><td>${at + 1}</td><td>${escape(name)}</td><td>${timeText(time)}</td><td>${best ? `круг ${timeText(best)}` : ''}</td></tr>`,
    )
    .join('')}</table>`;

/*
 * Builds the full screens of the game, from title to ending, and gives each to `ui.openScreen`
 * with a name. Where there is a way back without a choice, it goes along as the third argument;
 * the title and the death screen pass none. Going back or turning a page builds the screen anew,
 * so it shows the bookmark, volumes and game as they stand then. The functions that read
 * `ui.game!` need a running game.
 */
import { make } from '#lib/make.ts';
import { bareHero, recalc } from '../rules/character.ts';
import { Game } from '../rules/game.ts';
import { newItem } from '../rules/items.ts';
import { respawn, travel } from '../rules/travel.ts';
import type { ClassId } from '../rules/types.ts';
import { CLASSES } from '../tables/classes.ts';
import { MANUAL } from '../tables/manual.ts';
import type { UI } from '../ui.ts';
import { humanoid, standing } from '../view/figures.ts';
import { heroLook } from '../view/looks.ts';
import { button } from './parts.ts';

const logo = () =>
  make('div', 'mire98-logo', make('span', '', 'Duskmire'), make('small', '', 'шестнадцать ярусов вниз'));

/**
 * Drops `false` and `undefined`, so a caller may write `condition && button(...)` for a row that
 * is missing in some cases.
 */
const menu = (...buttons: (HTMLElement | false | undefined)[]) =>
  make('div', 'mire98-menu', ...buttons.filter((one) => one instanceof HTMLElement));

/** Before `isReady`, nobody knows yet whether there is a game to go on with. */
export function showTitle(ui: UI, isReady = true): void {
  ui.toTitle();
  const { keeping } = ui;
  const { isThere } = keeping.bookmark;
  // Continue and load need a bookmark, exit needs an `onExit`. The rows are built even before
  // `isReady`, when an empty string stands in their place.
  const rows = [
    isThere && button('Продолжить', 'continue', () => keeping.bookmark.goOn(), { second: keeping.latest }),
    button('Новая игра', 'new', () => showNewGame(ui)),
    isThere && button('Загрузить игру', 'load', () => keeping.choose()),
    button('Управление', 'help', () => showHelp(ui, () => showTitle(ui))),
    ui.onExit && button('Выход', 'exit', ui.onExit),
  ];
  const content = make(
    'div',
    'mire98-title',
    logo(),
    isReady ? menu(...rows) : '',
    make('div', 'mire98-copy', 'Galeforge, 1998. Все картины и звуки синтезированы: ни кисти, ни струны.'),
  );
  ui.openScreen(content, 'title');
}

export function showGameMenu(ui: UI): void {
  const resume = () => ui.closeScreen();
  const content = make(
    'div',
    'mire98-title',
    logo(),
    menu(
      button('Вернуться в игру', 'resume', resume),
      button('Сохранить игру', 'save', () => {
        // The menu is closed before the saving starts, and nobody waits for its result.
        resume();
        void ui.keeping.save();
      }),
      button('Загрузить игру', 'load', () => ui.keeping.choose(), { isDisabled: !ui.keeping.bookmark.isThere }),
      button('Настройки звука', 'options', () => showOptions(ui, () => showGameMenu(ui))),
      button('Управление', 'help', () => showHelp(ui, () => showGameMenu(ui))),
      button('Выйти в главное меню', 'title', () => {
        // Called before `showTitle`, which calls `ui.toTitle()` and then looks at the bookmark to
        // choose its rows.
        ui.keeping.bookmark.keep();
        showTitle(ui);
      }),
    ),
  );
  ui.openScreen(content, 'menu', resume);
}

/**
 * The words are put together before `respawn` can change hero or level. Level 0 is the town, and
 * the rogue takes the feminine verb.
 */
export function showDeath(ui: UI): void {
  const { hero, level } = ui.game!;
  const { bookmark } = ui.keeping;
  const fell = `${hero.name} ${hero.cls === 'rogue' ? 'пала' : 'пал'}`;
  const where = level.index === 0 ? `${fell} на улицах Харроумира.` : `${fell} на ${level.index}-м уровне подземелья.`;
  const wake = () => {
    respawn(ui.game!);
    ui.closeScreen();
  };
  const content = make(
    'div',
    'mire98-title',
    make('div', 'mire98-dead', 'Вы погибли'),
    make('div', 'mire98-sub', where),
    menu(
      button('Очнуться в Харроумире', 'respawn', wake, { second: 'теряется половина золота' }),
      bookmark.isThere && button('Загрузить сохранение', 'load', () => bookmark.goOn()),
      button('Главное меню', 'title', () => showTitle(ui)),
    ),
  );
  ui.openScreen(content, 'death');
}

/**
 * Looked up by the exact number, so it holds the first level of each band. A number that is not
 * listed counts as hell: 13 gives «Ад — уровень 13».
 */
const bands: Readonly<Record<number, string>> = { 1: 'Собор', 5: 'Катакомбы', 9: 'Пещеры' };

export function showStairsMenu(ui: UI, levels: readonly number[]): void {
  const resume = () => ui.closeScreen();
  const go = (n: number) => {
    const choice = button(`${bands[n] ?? 'Ад'} — уровень ${n}`, 'travel', () => {
      ui.closeScreen();
      travel(ui.game!, n);
    });
    // The choices share one action name; the level tells them apart.
    choice.dataset.level = String(n);
    return choice;
  };
  const content = make(
    'div',
    'mire98-title',
    make('div', 'mire98-sub is-large', 'Куда спуститься?'),
    menu(...levels.map(go), button('Остаться в городе', 'resume', resume)),
  );
  ui.openScreen(content, 'stairs', resume);
}

// ── A new game ──

/** A hero of a class with what he begins with, as his portrait shows him. */
export function drawPortrait(canvas: HTMLCanvasElement, cls: ClassId): void {
  // A game of its own, so that drawing a card leaves `ui.game` alone; `newItem`, `recalc` and
  // `heroLook` are all handed a game.
  const game = new Game({ restore: true, seed: 1 });
  game.hero = bareHero(cls, '');
  Object.assign(game.hero, { dirX: 1, dirY: 0 });
  // Listed here by hand, while `createHero` takes its gear from `CLASSES`, so a change there does
  // not reach the portrait. Rogue and mage have no second piece; for them `gear[1]` is undefined
  // and the shield is skipped.
  const gear = { warrior: ['shortsword', 'buckler'], rogue: ['shortbow'], mage: ['shortstaff'] }[cls];
  game.hero.equip.weapon = newItem(game, gear[0]!);
  if (gear[1]) game.hero.equip.shield = newItem(game, gear[1]);
  recalc(game);
  const pen = canvas.getContext('2d')!;
  // What follows counts in 96 by 120 units; a canvas of 192 by 240 gives a scale of 2. Setting the
  // transform instead of multiplying it lets the same canvas be drawn again.
  pen.setTransform(canvas.width / 96, 0, 0, canvas.height / 120, 0, 0);
  const fill = pen.createRadialGradient(48, 70, 5, 48, 70, 70);
  fill.addColorStop(0, '#3a1a10');
  fill.addColorStop(1, '#000');
  pen.fillStyle = fill;
  pen.fillRect(0, 0, 96, 120);
  humanoid(pen, { x: 48, y: 108 }, heroLook(game), { facing: 1, back: false, st: standing, scale: 1.7 });
}

const names: Readonly<Record<ClassId, readonly string[]>> = {
  warrior: ['Ансгар', 'Степан', 'Ульрик', 'Годвин'],
  rogue: ['Агата', 'Ксения', 'Ровена', 'Мирра'],
  mage: ['Игнатий', 'Мефодий', 'Северин', 'Лазарь'],
};

/**
 * Three things change while the screen is open: the class, the name in the field, and whether the
 * player typed that name. A class brings a random name of its own until something is typed;
 * emptying the field lets the next choice of a class fill it again.
 */
export function showNewGame(ui: UI): void {
  let chosen: ClassId = 'warrior';
  const field = make('input', 'mire98-field');
  const about = make('p', 'mire98-about');
  const cards = make('div', 'mire98-cards');
  let isOwnName = false;
  const choose = (cls: ClassId) => {
    chosen = cls;
    about.textContent = CLASSES[cls].about;
    // With four names, a draw of 0.6 gives index 2. Setting `value` from code fires no `input`
    // event, so a suggested name is not taken for the player's own.
    if (!isOwnName) field.value = names[cls][Math.floor(Math.random() * names[cls].length)]!;
    for (const card of cards.children) card.classList.toggle('is-chosen', (card as HTMLElement).dataset.cls === cls);
  };
  for (const { id, name } of Object.values(CLASSES)) {
    const picture = make('canvas');
    Object.assign(picture, { width: 192, height: 240 });
    drawPortrait(picture, id);
    const card = button(name, 'class', () => choose(id), { className: 'mire98-card' });
    card.prepend(picture);
    card.dataset.cls = id;
    cards.append(card);
  }
  Object.assign(field, { maxLength: 16, spellcheck: false });
  field.addEventListener('input', () => {
    isOwnName = field.value.trim() !== '';
  });
  // `maxLength` holds back typing but not values set by code, so the length is cut here as well. A
  // blank name turns into «Герой».
  const begin = () => ui.start(chosen, field.value.trim().slice(0, 16) || 'Герой');
  field.addEventListener('keydown', (event) => {
    if (event.key === 'Enter') {
      event.preventDefault(); // Or it would answer the question, too.
      begin();
    }
    if (event.key === 'Escape') showTitle(ui);
    // Letters typed into the name must not reach key listeners further up. That is also why Escape
    // is handled here.
    event.stopPropagation();
  });
  const content = make(
    'div',
    'mire98-title is-new',
    make('div', 'mire98-sub is-large', 'Кто сойдёт во тьму?'),
    cards,
    about,
    make('label', 'mire98-name', 'Имя: ', field),
    make(
      'div',
      'mire98-pair',
      button('Вниз', 'begin', begin),
      button('Назад', 'title', () => showTitle(ui)),
    ),
  );
  // Waits until the cards are in place, since it marks the chosen one among them; it also fills in
  // the first name and description.
  choose('warrior');
  ui.openScreen(content, 'new', () => showTitle(ui));
}

// ── Help and sound ──

export function showHelp(ui: UI, back: () => void, page = 0): void {
  const [title, text] = MANUAL[page]!;
  // Gives a handler and turns nothing yet. On page 0 a step to -1 is made here, but its button is
  // disabled, so `MANUAL[-1]` is not read. `back` is handed on from page to page, so closing leads
  // to where the help was opened.
  const turn = (to: number) => () => {
    ui.audio.play('page');
    showHelp(ui, back, to);
  };
  const content = make(
    'div',
    'mire98-manual',
    make('h3', '', title),
    make('p', '', text),
    make(
      'footer',
      '',
      button('‹', 'previous', turn(page - 1), { isDisabled: page === 0 }),
      make('span', '', `Страница ${page + 1} из 200`),
      button('›', 'next', turn(page + 1), { isDisabled: page === MANUAL.length - 1 }),
      button('Закрыть', 'back', back),
    ),
  );
  ui.openScreen(content, 'help', back);
}

export function showOptions(ui: UI, back: () => void): void {
  const slider = (label: string, key: 'music' | 'sfx') => {
    const range = make('input');
    Object.assign(range, { type: 'range', min: '0', max: '10' });
    // Comes after the type and the bounds, since a range input fits its value to them.
    range.value = String(ui.settings.values[key]);
    range.addEventListener('input', () => {
      ui.setVolume(key, Number(range.value));
      // Played after the volume is set, so the sample is heard at the new loudness.
      if (key === 'sfx') ui.audio.play('gold');
    });
    return make('label', 'mire98-range', make('span', '', label), range);
  };
  const content = make(
    'div',
    'mire98-title',
    make('div', 'mire98-sub is-large', 'Настройки звука'),
    slider('Музыка', 'music'),
    slider('Звуки', 'sfx'),
    menu(button('Назад', 'back', back)),
  );
  ui.openScreen(content, 'options', back);
}

// ── What one reads ──

export function showText(ui: UI, title: string, text: string): void {
  const close = () => ui.closeScreen();
  const content = make(
    'div',
    'mire98-manual is-page',
    make('h3', '', title),
    make('p', '', text),
    make('footer', '', button('Закрыть', 'back', close)),
  );
  ui.openScreen(content, 'read', close);
}

const ending = [
  'И пал Даскмайр, и, падая, поднял глаза, и впервые от сотворения тьмы увидел над собою свет. Он протянул к нему руку. Рука стала пеплом.',
  'В тот час ударили в Харроумире все колокола, хотя звонаря давно не было в живых. Марта вышла на порог. Брандок опустил молот. Старый Олдан плакал и писал, и не мог разобрать написанного.',
  'Но тень поверженного поднялась по ступеням, и прошла меж танцующих, никем не узнанная, и ушла на восток. Один лишь гусь глядел ей вслед.',
  'А на шестнадцатом ярусе, под которым нет ничего, отворилась лестница. Вниз.',
];

export function showVictory(ui: UI): void {
  const { hero, time, falls } = ui.game!;
  // `time` counts seconds: 7385 gives 2 ч 3 мин.
  const hours = `${Math.floor(time / 3600)} ч ${Math.floor(time / 60) % 60} мин`;
  const close = () => {
    // Marked before the bookmark is kept, so that the mark is there when it is written.
    ui.game!.isEndingRead = true;
    ui.keeping.bookmark.keep();
    ui.closeScreen();
  };
  const content = make(
    'div',
    'mire98-title is-ending',
    make('div', 'mire98-sub is-large', 'Здесь кончается летопись'),
    ...ending.map((text) => make('p', '', text)),
    make(
      'div',
      'mire98-under',
      `${hero.name}, ${CLASSES[hero.cls].name.toLowerCase()} ${hero.level}-го уровня · ${hours} · падений: ${falls}`,
    ),
    menu(
      button('Остаться во тьме', 'resume', close),
      button('Главное меню', 'title', () => {
        // Does the same as staying, so the ending counts as read by this way out, too.
        close();
        showTitle(ui);
      }),
    ),
  );
  ui.openScreen(content, 'victory', close);
}

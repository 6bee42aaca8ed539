import { settingRows } from '#kits/games/setting-rows.ts';
import { escape } from '#lib/escape.ts';
import { MISSIONS } from '../levels/missions.ts';
import { AIR, GROUND } from '../rules/moves.ts';
import type { ItemId } from '../rules/records.ts';
import { DIFFS, GRADES, ITEMS, REVIEWS, SKILLS } from '../rules/tables.ts';
import { chooseAct } from './acts.ts';
import { CONTROLS, withOwnKeys } from './controls.ts';
import { button } from './overlay.ts';
import type { UI } from './ui.ts';

const box = (body: string) => `<div class="hxr98-box">${body}</div>`;
const menu = (...buttons: readonly string[]) => `<nav class="hxr98-menu">${buttons.join('')}</nav>`;
const clock = (seconds: number) => `${Math.floor(seconds / 60)}:${`${Math.floor(seconds % 60)}`.padStart(2, '0')}`;

/** The first mission that nobody has cleared yet, or the last one. */
export const nextMission = ({ data }: UI): number => Math.min(data.profile.open, MISSIONS.length) - 1;

export function titleScreen(ui: UI): void {
  ui.toBackstage('title');
  ui.ov.ovShow(
    `<div class="hxr98-title"><div class="is-top">KESTRIX · 2000</div><h1>HEXRIDER</h1><div class="is-four">4</div>
    <div class="is-small">Orvane Edition</div><p class="is-prompt">НАЖМИТЕ ENTER</p></div>
    <div class="hxr98-foot">© 2000 KESTRIX · Русская версия</div>`,
    'is-title',
  );
  ui.ov.onClick = () => {
    ui.audio.sfx('choose', undefined);
    mainMenu(ui);
  };
}

export function mainMenu(ui: UI): void {
  ui.toBackstage('menu');
  const { ov, data } = ui;
  const next = nextMission(ui);
  const isFirst = data.profile.open === 1 && !Object.keys(data.profile.best).length;
  const isOver = data.profile.open > MISSIONS.length;
  const label = isFirst ? 'Начать' : isOver ? 'Ещё раз финал' : 'Продолжить';
  const { onExit } = ui.stage.host;
  const { bookmark, acts: begun } = ui;
  const start = bookmark.isThere
    ? button('on', `Продолжить<small>${escape(begun.newest?.name ?? 'Оттуда, где вы ушли')}</small>`)
    : button('play', `${label}<small>${escape(MISSIONS[next]!.name)} · ${DIFFS[data.diff]!.name}</small>`);
  ov.ovShow(
    box(
      `<h2>Hexrider 4</h2>${menu(
        start,
        button('acts', 'Акты и трудность'),
        ...(begun.hasOthers ? [button('begun', 'Прерванные акты')] : []),
        button('shop', `Лавка при театре<small>Душ: ${data.profile.souls} · Сфер: ${data.profile.orbs}</small>`),
        button('repertoire', 'Репертуар'),
        button('options', 'Настройки'),
        button('controls', 'Управление'),
        button('credits', 'Программка'),
        ...(onExit ? [button('exit', 'Выход')] : []),
      )}`,
    ),
    'is-side',
  );
  ov.escBack = () => titleScreen(ui);
  ov.on('on', () => bookmark.goOn());
  ov.on('play', () => bookmark.begin(() => ui.startMission(next, data.diff)));
  ov.on('begun', () => chooseAct(ui));
  ov.on('acts', () => acts(ui));
  ov.on('shop', () => shop(ui, 'skills', () => mainMenu(ui)));
  ov.on('options', () => options(ui));
  ov.on('controls', () => controls(ui, () => mainMenu(ui)));
  ov.on('repertoire', () => repertoire(ui, () => mainMenu(ui)));
  ov.on('credits', () => credits(ui));
  ov.on('exit', () => onExit?.());
}

function acts(ui: UI): void {
  const { ov, data } = ui;
  const { best, open } = data.profile;
  const rows = MISSIONS.slice(0, open).map(({ name }, at) => {
    const grades = DIFFS.flatMap((diff, index) => {
      const grade = best[`${at}:${index}`];
      return grade === undefined ? [] : [`${diff.name}: ${GRADES[grade]}`];
    });
    return button('act', `${escape(name)}<small>${grades.join(' · ') || 'Ещё не сыграно'}</small>`, `data-at="${at}"`);
  });
  ov.ovShow(box(`<h2>Какой акт?</h2>${menu(...rows, button('back', 'Назад'))}`), 'is-side', nextMission(ui));
  ov.escBack = () => mainMenu(ui);
  ov.on('back', () => mainMenu(ui));
  ov.on('act', ({ dataset }) => difficulty(ui, Number(dataset.at)));
}

function difficulty(ui: UI, mission: number): void {
  const { ov, data } = ui;
  const rows = DIFFS.map(({ name, about }, at) => button('diff', `${name}<small>${about}</small>`, `data-at="${at}"`));
  ov.ovShow(box(`<h2>Для какой публики?</h2>${menu(...rows, button('back', 'Назад'))}`), 'is-side', data.diff);
  ov.escBack = () => acts(ui);
  ov.on('back', () => acts(ui));
  ov.on('diff', ({ dataset }) => ui.bookmark.begin(() => ui.startMission(mission, Number(dataset.at))));
}

export function controls(ui: UI, back: () => void): void {
  const { ov } = ui;
  const rows = CONTROLS.map(
    ([key, action]) => `<tr><td>${escape(withOwnKeys(key, ui.hands.keys))}</td><td>${escape(action)}</td></tr>`,
  ).join('');
  ov.ovShow(
    box(
      `<h2>Управление</h2><table class="hxr98-tbl">${rows}</table>
      <p class="hxr98-note">Геймпад: Y — меч, X — револьвер, B — рука дьявола, A — прыжок, RB — захват, LT — Exceed, LB — Ravok. Правый рычажок поворачивает камеру.</p>
      ${menu(button('back', 'Назад'))}`,
    ),
    'is-dark is-wide',
  );
  ov.escBack = back;
  ov.on('back', back);
}

const told = (title: string) => escape(title.replace(/^[^:]*: /, ''));

/** Which presses lead to which great blow: those that have a title, and what else the hero can do from the start. */
function arias(ui: UI): string {
  const { skills } = ui.data.profile;
  const rows = ([GROUND, AIR] as const).flatMap((table, inAir) =>
    Object.entries(table).flatMap(([key, { title, needs }]) => {
      if (!title) return [];
      const presses = [...key].map((press) => (press === 's' ? 'J' : 'пауза, J')).join(', ');
      const isLearned = !needs || skills[needs];
      return [
        [`${inAir ? 'В прыжке: ' : ''}${presses}`, isLearned ? `«${told(title)}»` : 'продаётся в лавке'] as const,
      ];
    }),
  );
  const others = [
    ['Shift, назад, J', '«Встать, суд идёт!» Держите J, чтобы взлететь следом'],
    ['Shift, назад, J в прыжке', '«Осторожно, ступенька!»'],
    ['J навстречу удару', 'Сшибка: чужой удар кончается, ваш начинается'],
    ['J по летящей пуле', 'Возврат отправителю'],
    ['L вплотную', 'У каждого своё: бросить, раскрутить, оседлать, извиниться'],
  ] as const;
  return [...rows, ...others]
    .map(([how, what]) => `<tr><td>${escape(withOwnKeys(how, ui.hands.keys))}</td><td>${what}</td></tr>`)
    .join('');
}

/** What can be sung with the sword. */
export function repertoire(ui: UI, back: () => void): void {
  const { ov } = ui;
  ov.ovShow(box(`<h2>Репертуар</h2><table class="hxr98-tbl">${arias(ui)}</table><br>${menu(button('back', 'Назад'))}`));
  ov.escBack = back;
  ov.on('back', back);
}

export function options(ui: UI): void {
  const rows = settingRows(ui.options, () => ui.applyOptions());
  ui.panels.options('Настройки', [
    rows.level('effects', 'Звуки'),
    rows.level('music', 'Музыка'),
    rows.level('mouse', 'Скорость камеры'),
    rows.flag('invert', 'Камера наоборот'),
    rows.level('light', 'Яркость'),
    rows.choice('res', 'Картинка', {
      0: 'Крупные точки',
      1: 'Мелкие точки',
      2: 'Чётко',
      3: 'Очень чётко',
      4: 'Всё, что есть',
    }),
    rows.flag('calm', 'Без тряски и вспышек'),
  ]);
}

function credits(ui: UI): void {
  const { ov } = ui;
  ov.ovShow(
    box(`<h2>Программка</h2>
      <p><b>Тарвен</b>, бас-механик: сам. <b>Его левая рука</b>: сама. <b>Хор</b>: враги, полный состав.</p>
      <p><b>Дверь</b>, меццо-сопрано: Кирпичная, 7. <b>Ворона</b>: уборщица из второй роты.</p>
      <p>Оркестр завода KESTRIX. Дирижёр: вахтёр Сипов. Либретто написано на обороте путевых листов.</p>
      <p>Театр благодарит люстру за терпение.</p>${menu(button('back', 'Назад'))}`),
    'is-dark',
  );
  ov.escBack = () => mainMenu(ui);
  ov.on('back', () => mainMenu(ui));
}

/** Moves for souls, and what one drinks for orbs. */
export function shop(ui: UI, shelf: 'skills' | 'items', back: () => void, lit = 0): void {
  const { ov, data } = ui;
  const { profile } = data;
  const rows =
    shelf === 'skills'
      ? SKILLS.map(({ name, about, keys, price, id }, at) => {
          const isOwned = profile.skills[id];
          return button(
            'buy',
            `<b>${isOwned ? 'есть' : price}</b>${name}<small>${about}<br>${escape(keys)}</small>`,
            `data-at="${at}"`,
          );
        })
      : (Object.keys(ITEMS) as ItemId[]).map((id, at) => {
          const { name, about, price, most } = ITEMS[id];
          return button(
            'buy',
            `<b>${price}</b>${name} ${profile.items[id]}/${most}<small>${about}</small>`,
            `data-at="${at}"`,
          );
        });
  const other = shelf === 'skills' ? 'К буфету' : 'К ариям';
  ov.ovShow(
    box(
      `<h2>${shelf === 'skills' ? 'Арии на продажу' : 'Буфет'}</h2>
      <p>Душ: ${profile.souls} · Сфер: ${profile.orbs}</p>
      <div class="hxr98-shop">${rows.join('')}</div>${menu(button('other', other), button('back', 'Назад'))}`,
    ),
    'is-dark',
    lit,
  );
  ov.escBack = back;
  ov.on('back', back);
  ov.on('other', () => shop(ui, shelf === 'skills' ? 'items' : 'skills', back));
  ov.on('buy', ({ dataset }) => {
    const at = Number(dataset.at);
    const isSold = shelf === 'skills' ? buySkill(ui, at) : buyItem(ui, at);
    ui.audio.sfx(isSold ? 'buy' : 'block', undefined);
    if (isSold) ui.saveData();
    shop(ui, shelf, back, at);
  });
}

export function buySkill({ data: { profile } }: Pick<UI, 'data'>, at: number): boolean {
  const { id, price } = SKILLS[at]!;
  if (profile.skills[id] || profile.souls < price) return false;
  profile.souls -= price;
  profile.skills[id] = true;
  return true;
}

export function buyItem({ data: { profile } }: Pick<UI, 'data'>, at: number): boolean {
  const id = (Object.keys(ITEMS) as ItemId[])[at]!;
  const { price, most } = ITEMS[id];
  if (profile.items[id] >= most || profile.orbs < price) return false;
  profile.orbs -= price;
  profile.items[id]++;
  return true;
}

export function pause(ui: UI): void {
  const { ov } = ui;
  ui.state = 'pause';
  ui.hands.unlockPointer();
  ov.ovShow(
    box(
      `<h2>Антракт</h2>${menu(
        button('on', 'Продолжить'),
        button('repertoire', 'Репертуар'),
        button('shop', 'Лавка при театре'),
        button('options', 'Настройки'),
        button('controls', 'Управление'),
        button('again', 'Акт сначала'),
        button('quit', 'Главное меню'),
      )}`,
    ),
    'is-side',
  );
  ov.escBack = () => ui.resume();
  ov.on('on', () => ui.resume());
  ov.on('shop', () => shop(ui, 'skills', () => pause(ui)));
  ov.on('options', () => options(ui));
  ov.on('controls', () => controls(ui, () => pause(ui)));
  ov.on('repertoire', () => repertoire(ui, () => pause(ui)));
  const again = () => ui.startMission(ui.game!.mission, ui.game!.diffIndex);
  ov.on('again', () => void ui.panels.leave(true, again, 'Акт начнётся с первой сцены. Сыгранное в нём забудется.'));
  ov.on('quit', () => ui.quitToMenu());
}

export function deadMenu(ui: UI): void {
  const { ov } = ui;
  ui.state = 'dead';
  ui.hands.unlockPointer();
  ov.ovShow(
    `<div class="hxr98-box hxr98-title"><h2 class="is-red">Тарвен пал</h2><p>CONTINUE?</p>
    <nav class="hxr98-menu is-row">${button('yes', 'Да — с начала зоны')}${button('no', 'Нет — в главное меню')}</nav></div>`,
  );
  ov.surprise();
  ov.on('yes', () => ui.continueGame());
  ov.on('no', () => ui.quitToMenu());
}

export function results(ui: UI): void {
  const { ov, game } = ui;
  const { result, mission } = game!;
  if (!result) return;
  ui.state = 'results';
  ui.hands.unlockPointer();
  ui.audio.music('results');
  if (result.rank >= 3) ui.audio.sfx('applause', undefined);
  const { stats, rank } = result;
  const stars = (score: number) => '★'.repeat(score) + '☆'.repeat(4 - score);
  const rows = [
    ['Время', `${clock(stats.time)} ${stars(result.time)}`],
    ['Стиль', `${Math.round(stats.style)} ${stars(result.style)}`],
    ['Сферы', `${stats.orbs} ${stars(result.orbs)}`],
    ['Побеждено', `${stats.kills}`],
    ['Выходов заново', `${stats.deaths}`],
    ['Выпито', `${stats.items}`],
    ['Награда', `${result.souls} душ, ${result.bonus} сфер`],
  ].map(([name, value]) => `<tr><td>${name}</td><td>${value}</td></tr>`);
  const isLast = mission + 1 >= MISSIONS.length;
  ov.ovShow(
    box(
      `<h2>${escape(game!.M.name)}</h2><p class="hxr98-grade">${GRADES[rank]}</p><p>«${REVIEWS[rank]}»</p>
      <table class="hxr98-tbl">${rows.join('')}</table><br>${menu(
        isLast
          ? button('curtain', 'Занавес<small>Кто играл дверь и остальных</small>')
          : button('next', `Дальше<small>${escape(MISSIONS[mission + 1]!.name)}</small>`),
        button('shop', 'Лавка при театре'),
        button('again', 'Ещё раз, с чувством'),
        button('quit', 'Главное меню'),
      )}`,
    ),
    'is-side',
  );
  ov.surprise();
  ov.on('next', () => ui.startMission(mission + 1, game!.diffIndex));
  ov.on('curtain', () => {
    ui.quitToMenu();
    credits(ui);
  });
  ov.on('shop', () => shop(ui, 'skills', () => results(ui)));
  ov.on('again', () => ui.startMission(mission, game!.diffIndex));
  ov.on('quit', () => ui.quitToMenu());
}

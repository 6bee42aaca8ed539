import type { Lifetime } from '#lib/lifetime.ts';
/** What one sees before and after play: the fire, the heroes around it, the films, the names of those who made it. */
import { enlarged, heroModel, portraitModel } from '../picture/models.ts';
import { COL } from '../picture/palette.ts';
import { ball, line, oval, type Pen, put } from '../picture/shapes.ts';
import { sprite } from '../picture/sprites.ts';
import { FONT, H, W } from '../rules/core.ts';
import type { Character, ClassId, Difficulty } from '../rules/types.ts';
import { CLASSES } from '../tables/classes.ts';
import { CREDITS } from '../tables/credits.ts';
import { SCENES } from '../tables/scenes.ts';
import type { UI } from '../ui.ts';
import { campfire, drawCineScene } from './films.ts';
import { bevel, inR, type Rect, text, wrap } from './hud.ts';
import type { Modal } from './questions.ts';

export function stoneButton(c: Pen, r: Rect, label: string, hovered: boolean, small = false, disabled = false): void {
  const fill = c.createLinearGradient(0, r.y, 0, r.y + r.h);
  const colours = disabled ? ['#3a3632', '#2a2724', '#1a1816'] : ['#8a8274', '#5a544a', '#35302a'];
  colours.forEach((colour, at) => void fill.addColorStop(at / 2, colour));
  c.fillStyle = fill;
  c.fillRect(r.x, r.y, r.w, r.h);
  c.strokeStyle = '#1a140c';
  c.lineWidth = 2;
  c.strokeRect(r.x + 1, r.y + 1, r.w - 2, r.h - 2);
  c.strokeStyle = disabled ? '#4a4030' : '#b09a60';
  c.lineWidth = 1;
  c.strokeRect(r.x + 3.5, r.y + 3.5, r.w - 7, r.h - 7);
  for (const x of [r.x + 8, r.x + r.w - 8]) ball(c, [x, r.y + r.h / 2], 3, disabled ? '#4a4030' : '#6a70c0');
  const colour = disabled ? '#6a6050' : hovered ? '#ffffff' : '#d8c8a0';
  text(c, label, r.x + r.w / 2, r.y + r.h / 2 + (small ? 5 : 6), colour, {
    size: small ? 13 : 16,
    align: 'center',
    bold: true,
  });
}

function button(
  ui: UI,
  c: Pen,
  r: Rect,
  label: string,
  act: () => void,
  { small = false, disabled = false, isMain = false } = {},
): void {
  stoneButton(c, r, label, !ui.questions.now && ui.hits.isHot(label), small, disabled);
  const click = () => {
    ui.audio.sfx('ui_click');
    act();
  };
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, label, { act: click, isDisabled: disabled, isMain });
}

function logo(c: Pen, y: number, t: number, size = 62): void {
  for (const [dy, colour, width] of [
    [3, '#000000', 12],
    [0, '#3a1008', 6],
  ] as const) {
    c.font = `bold ${size}px ${FONT}`;
    c.textAlign = 'center';
    c.strokeStyle = colour;
    c.lineWidth = width;
    c.lineJoin = 'round';
    c.strokeText('DUSKMIRE', W / 2, y + dy);
  }
  const fill = c.createLinearGradient(0, y - size * 0.75, 0, y);
  for (const [at, colour] of [
    [0, '#fff0b0'],
    [0.45, '#f0a040'],
    [0.55, '#a04818'],
    [1, '#f0b050'],
  ] as const)
    fill.addColorStop(at, colour);
  c.fillStyle = fill;
  c.fillText('DUSKMIRE', W / 2, y);
  text(c, 'II', W / 2, y + size * 0.78, `hsl(${18 + Math.sin(t * 2) * 8} 90% 58%)`, {
    size: size * 0.72,
    align: 'center',
    bold: true,
  });
}

const night = (ui: UI, c: Pen, darkness: number) => {
  drawCineScene(c, 'campfire', ui.t, 0);
  c.fillStyle = `rgba(4,3,8,${darkness})`;
  c.fillRect(0, 0, W, H);
};

export const Menu = {
  draw(ui: UI, c: Pen): void {
    night(ui, c, 0.12);
    if (ui.menu) return; // The options stand in its place.
    logo(c, 108, ui.t);
    const rows: [string, () => void, boolean?][] = [
      ['Одиночная игра', () => ui.go(ui.heroes.isEmpty ? 'create' : 'select')],
      ['Игра по Skirmnet', () => connect(ui, ui.stage.life)],
      ['Настройки', () => ui.openMenu('opts')],
      ['Авторы', () => ui.showCredits()],
      ...(ui.onExit ? [['Выход', () => ui.onExit?.()] as [string, () => void]] : []),
    ];
    for (const [at, [label, act]] of rows.entries())
      button(ui, c, { x: 280, y: 196 + at * 42, w: 240, h: 34 }, label, act, { isMain: at === 0 });
    text(c, 'Galeforge Entertainment. Да преломится хребет зла о щит твой!', W / 2, H - 14, COL.dim, {
      size: 12,
      align: 'center',
    });
  },
};

const difficulties = ['Обычная', 'Кошмар', 'Преисподняя'] as const;
export const difficultyName = (diff: Difficulty): string => difficulties[diff];

export const Select = {
  draw(ui: UI, c: Pen): void {
    night(ui, c, 0.55);
    text(c, 'Кто восстанет?', W / 2, 46, COL.gold, { size: 28, align: 'center', bold: true });
    const { heroes } = ui;
    const { chosen } = heroes;
    heroes.all.forEach((char, at) => void place(ui, c, char, at));
    button(ui, c, { x: 40, y: 540, w: 170, h: 38 }, 'Назад', () => ui.go('menu'));
    button(ui, c, { x: 226, y: 540, w: 170, h: 38 }, 'Новый герой', () => ui.go('create'), { disabled: heroes.isFull });
    button(ui, c, { x: 412, y: 540, w: 170, h: 38 }, 'Отпустить', () => askToForget(ui), { disabled: !chosen });
    button(ui, c, { x: 598, y: 540, w: 170, h: 38 }, 'В путь', () => heroes.goOn(), {
      disabled: !chosen || chosen.fallen === true,
    });
  },
};

function place(ui: UI, c: Pen, char: Character | undefined, at: number): void {
  const r = { x: 40 + (at % 3) * 246, y: 66 + Math.floor(at / 3) * 232, w: 236, h: 222 };
  const isHot = ui.hits.isHot(`place${at}`);
  const isChosen = ui.heroes.isChosen(at) && char !== undefined;
  c.fillStyle = isChosen ? 'rgba(106,84,36,.5)' : 'rgba(10,8,8,.6)';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x, r.y, r.w, r.h, isChosen ? '#e0c070' : isHot ? '#b09a60' : '#5a5038', '#14100c', 2);
  if (!char) {
    text(c, 'Место ждёт героя', r.x + r.w / 2, r.y + 116, COL.dim, { size: 14, align: 'center' });
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `place${at}`, { act: () => ui.go('create') });
    return;
  }
  const spr = sprite(
    enlarged(heroModel(char.cls, char.equip, char.swap), 1.8),
    char.fallen ? 'death' : 'idle',
    char.fallen ? 0.99 : (ui.t / 2.4) % 1,
    char.fallen ? Math.PI * 0.75 : Math.PI / 4,
  );
  oval(c, 'rgba(0,0,0,.4)', r.x + 118, r.y + 150, 40, 13);
  put(c, spr, r.x + 118, r.y + 150);
  text(c, char.name, r.x + r.w / 2, r.y + 178, char.hc ? COL.red : COL.white, {
    size: 17,
    align: 'center',
    bold: true,
  });
  text(c, `${CLASSES[char.cls].name}, уровень ${char.level}`, r.x + r.w / 2, r.y + 196, COL.tan, {
    size: 13,
    align: 'center',
  });
  const [sung, saw, came, mortal] = CLASSES[char.cls].female
    ? ['Пала, и воспета навеки', 'Узрела всё', 'Дошла', 'Смертна, как все великие']
    : ['Пал, и воспет навеки', 'Узрел всё', 'Дошёл', 'Смертен, как все великие'];
  const fate = char.fallen
    ? sung
    : char.seen.won
      ? saw
      : char.reached
        ? `${came}: ${difficultyName(char.reached)}`
        : char.hc
          ? mortal
          : '';
  text(c, fate, r.x + r.w / 2, r.y + 212, COL.dim, { size: 11, align: 'center' });
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `place${at}`, {
    act: () => {
      const isAgain = ui.heroes.isChosen(at) && ui.isDouble;
      ui.heroes.choose(at);
      if (isAgain) ui.heroes.goOn();
    },
  });
}

function askToForget(ui: UI): void {
  const char = ui.heroes.chosen;
  if (!char) return;
  ui.questions.ask({
    text: `Отпустить: ${char.name}?\nИз песни не возвращаются. Вещи уйдут вместе с героем.`,
    buttons: [
      ['yes', 'Отпустить'],
      ['no', 'Пусть останется'],
    ],
    on: (id) => {
      if (id !== 'yes') return;
      ui.heroes.forget();
      if (ui.heroes.isEmpty) ui.go('create');
    },
    enter: 1,
  });
}

// ── A new hero ──

const order: readonly ClassId[] = ['necromancer', 'sorceress', 'paladin', 'barbarian', 'huntress', 'knight', 'druid'];
export const Create = {
  draw(ui: UI, c: Pen): void {
    const { newcomer } = ui;
    drawCineScene(c, 'dawn', 40, 0);
    c.fillStyle = 'rgba(6,5,14,.82)';
    c.fillRect(0, 0, W, H);
    text(c, 'Кем восстанешь ты?', W / 2, 44, COL.gold, { size: 28, align: 'center', bold: true });
    campfire(c, W / 2, 392, 0.55, ui.t);
    for (const [at, cls] of order.entries()) {
      const [x, y] = [79 + at * 107, 316 - Math.sin((at / 6) * Math.PI) * 56];
      const r = { x: x - 52, y: y - 160, w: 104, h: 180 };
      const isChosen = newcomer.cls === cls;
      const spr = sprite(
        enlarged(portraitModel(cls), isChosen ? 2.4 : 2),
        isChosen ? 'attack' : 'idle',
        isChosen ? Math.min(0.999, (ui.t * 0.55) % 1.6) : (ui.t / 2.4 + at * 0.3) % 1,
        Math.PI / 4 + (3 - at) * 0.12,
      );
      const step = isChosen ? 16 : 0;
      oval(c, isChosen ? 'rgba(255,190,90,.25)' : 'rgba(0,0,0,.4)', x, y + step, 48, 17);
      c.globalAlpha = isChosen || inR(ui.mx, ui.my, r) ? 1 : 0.72;
      put(c, spr, x, y + step);
      c.globalAlpha = 1;
      ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h + 20 }, cls, { act: () => newcomer.choose(cls) });
    }
    const { name, info } = CLASSES[newcomer.cls];
    text(c, name, W / 2, 424, COL.gold, { size: 22, align: 'center', bold: true });
    text(c, info, W / 2, 446, COL.white, { size: 15, align: 'center' });
    const field = { x: 290, y: 462, w: 220, h: 28 };
    c.fillStyle = 'rgba(8,6,6,.9)';
    c.fillRect(field.x, field.y, field.w, field.h);
    bevel(c, field.x, field.y, field.w, field.h, '#14100c', inR(ui.mx, ui.my, field) ? '#e0c070' : '#8a7a52');
    text(c, newcomer.name, W / 2, field.y + 20, COL.white, { size: 16, align: 'center' });
    ui.hits.hit({ x: field.x, y: field.y, width: field.w, height: field.h }, 'name', { act: () => ui.typeName(field) });
    const box = { x: 290, y: 500, w: 16, h: 16 };
    c.fillStyle = '#14100c';
    c.fillRect(box.x, box.y, 16, 16);
    bevel(c, box.x, box.y, 16, 16, '#8a7a52', '#4a4030');
    if (newcomer.isMortal)
      line(c, '#ff6040', 3, [box.x + 3, box.y + 8], [box.x + 7, box.y + 12], [box.x + 13, box.y + 3]);
    text(c, 'Одна жизнь: погибший не вернётся', box.x + 24, box.y + 13, newcomer.isMortal ? COL.red : COL.tan, {
      size: 13,
    });
    ui.hits.hit({ x: box.x, y: box.y, width: 240, height: 18 }, 'hard', { act: () => newcomer.turnMortal() });
    button(ui, c, { x: 40, y: 540, w: 170, h: 38 }, 'Назад', () => ui.go(ui.heroes.isEmpty ? 'menu' : 'select'));
    button(ui, c, { x: 590, y: 540, w: 170, h: 38 }, 'В путь', () => ui.create(), { disabled: ui.heroes.isFull });
  },
};

// ── Waiting, films, names ──

export function loading(ui: UI, c: Pen): void {
  c.fillStyle = '#000';
  c.fillRect(0, 0, W, H);
  const open = Math.min(1, (ui.t - ui.loadT) / 0.4);
  // A gate that opens onto something warm.
  c.fillStyle = '#1a1008';
  c.fillRect(300, 170, 200, 240);
  const glow = c.createRadialGradient(400, 300, 10, 400, 300, 130);
  glow.addColorStop(0, '#ffd080');
  glow.addColorStop(1, '#4a1c08');
  c.fillStyle = glow;
  c.fillRect(400 - 90 * open, 180, 180 * open, 230);
  for (const side of [-1, 1]) {
    c.fillStyle = '#4a3420';
    const x = 400 + side * 90 * open;
    c.fillRect(side < 0 ? 306 : x, 180, side < 0 ? x - 306 : 494 - x, 230);
  }
  bevel(c, 296, 166, 208, 248, '#8a7a5a', '#2a2218', 5);
  text(c, 'Врата отверзаются! Они тяжелы.', W / 2, 450, COL.tan, { size: 15, align: 'center' });
}

const sizes = { 1: 15, 2: 20, 3: 38 } as const;
export const Credits = {
  draw(ui: UI, c: Pen): void {
    c.fillStyle = '#000';
    c.fillRect(0, 0, W, H);
    campfire(c, W / 2, H + 40, 0.5, ui.t);
    let y = H + 20 - 32 * (ui.t - ui.creditsT);
    for (const [what, kind] of CREDITS) {
      const size = sizes[kind];
      if (y > -40 && y < H + 40)
        text(c, what, W / 2, y, kind === 1 ? COL.white : COL.gold, { size, align: 'center', bold: kind === 3 });
      y += size + 12;
    }
    if (y < -40) ui.go('menu');
  },
  click: (ui: UI): void => ui.go('menu'),
};

export const Cine = {
  draw(ui: UI, c: Pen): void {
    if (!ui.cine) return;
    let local = ui.t - ui.cine.t0;
    const scene = (SCENES[ui.cine.id] ?? []).find(({ d }) => local <= d || ((local -= d), false));
    if (!scene) {
      Cine.finish(ui);
      return;
    }
    drawCineScene(c, scene.draw, ui.t, local / scene.d);
    const fade = Math.min(1, local / 0.8, (scene.d - local) / 0.8);
    c.fillStyle = `rgba(0,0,0,${1 - Math.max(0, fade)})`;
    c.fillRect(0, 0, W, H);
    c.fillStyle = 'rgba(0,0,0,.6)';
    c.fillRect(0, H - 110, W, 110);
    c.font = `17px ${FONT}`;
    wrap(c, scene.text, W - 120).forEach(
      (row, at) => void text(c, row, W / 2, H - 76 + 24 * at, '#e8e0c8', { size: 17, align: 'center' }),
    );
    text(c, 'Esc — пропустить', W - 10, 18, 'rgba(200,200,200,.4)', { size: 11, align: 'right' });
  },
  /** On to the next picture. */
  click(ui: UI): void {
    if (!ui.cine) return;
    let end = ui.cine.t0;
    for (const { d } of SCENES[ui.cine.id] ?? []) {
      end += d;
      if (end <= ui.t) continue;
      ui.cine.t0 -= end - ui.t + 0.01;
      return;
    }
  },
  finish: (ui: UI): void => ui.endCine(),
};

// ── Questions over everything ──

export function drawModal(ui: UI, c: Pen): void {
  const modal = ui.questions.now;
  if (!modal) return;
  c.fillStyle = 'rgba(0,0,0,.6)';
  c.fillRect(0, 0, W, H);
  c.font = `16px ${FONT}`;
  const rows = wrap(c, modal.text, 420);
  const height = 70 + rows.length * 24 + (modal.spinner ? 44 : 0) + 40;
  const r = { x: 160, y: (H - height) / 2, w: 480, h: height };
  c.fillStyle = '#241e18';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x, r.y, r.w, r.h, '#b09a60', '#1a140c', 3);
  ui.hits.hit({ x: 0, y: 0, width: W, height: H }, 'modal');
  rows.forEach((row, at) => void text(c, row, W / 2, r.y + 42 + at * 24, COL.white, { size: 16, align: 'center' }));
  if (modal.spinner)
    for (let at = 0; at < 10; at++) {
      const angle = at * 0.628 + Math.floor(ui.t * 10) * 0.628;
      oval(
        c,
        `rgba(220,190,110,${at / 10})`,
        W / 2 + Math.cos(angle) * 14,
        r.y + 48 + rows.length * 24 + Math.sin(angle) * 14,
        3,
      );
    }
  const width = Math.min(190, (r.w - 40) / modal.buttons.length - 10);
  const left = W / 2 - (modal.buttons.length * (width + 10) - 10) / 2;
  for (const [at, [id, label]] of modal.buttons.entries()) {
    const place = { x: left + at * (width + 10), y: r.y + r.h - 48, w: width, h: 32 };
    stoneButton(c, place, label, inR(ui.mx, ui.my, place), modal.buttons.length > 2);
    ui.hits.hit({ x: place.x, y: place.y, width: place.w, height: place.h }, `modal-${id}`, {
      act: () => ui.questions.answer(id),
      isMain: at === (modal.enter ?? 0),
    });
  }
}

const gateway = 'Европа, Harrowmere';

/** Nobody is at the other end. */
export function connect(ui: UI, life: Lifetime): void {
  let stop = () => {};
  const connecting: Modal = {
    text: `Подключение к Skirmnet...\nШлюз: ${gateway}`,
    spinner: true,
    buttons: [['cancel', 'ОТМЕНА']],
    on: () => stop(),
  };
  ui.questions.ask(connecting);
  stop = life.after(2600, () => {
    if (ui.questions.now !== connecting) return;
    ui.questions.ask({
      text: `Не удалось подключиться к Skirmnet.\nСервер ${gateway} не отвечает. Проверьте подключение к Интернету или попробуйте позже.`,
      buttons: [['ok', 'ОК']],
    });
  });
}

/** How far somebody has come, he may choose among nights. */
export const nightChoice = ({ reached }: Character, choose: (diff?: Difficulty) => void): Modal => {
  const open = ([0, 1, 2] as const).filter((diff) => diff <= reached);
  return {
    text: 'В какую ночь вступишь ты?',
    buttons: [...open.map((diff) => [String(diff), difficultyName(diff)] as const), ['no', 'Не сейчас'] as const],
    on: (id) => choose(id === 'no' ? undefined : (Number(id) as Difficulty)),
  };
};

import {
  abilityState,
  autoLevel,
  buildFor,
  defaultRadius,
  makeCreature,
  type PlayerOptions,
} from '../rules/character.ts';
import { Game } from '../rules/game.ts';
import type { Creature, Item, Look } from '../rules/types.ts';
import { ORIGINS } from '../story/index.ts';
import { AB, LINES, SKILLS } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { ATTR_HINT, ATTR_NAME, CLASSES, PRESETS, RACES } from '../tables/people.ts';
import { BOOKS, NAMES } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { ICONS } from './icons.ts';
import { button, make, picture, tile } from './parts.ts';

export interface Creation {
  race: string;
  sex: string;
  cls: string;
  origin: string;
  preset: number;
  custom?: Look;
  look: Look;
  name: string;
  alloc: Record<string, number>;
  skills: Record<string, number>;
  abilities: string[];
  autoLevel: boolean;
}
const attrPoints = 5;
const skillPoints = 2;
const talents = 2;

const fits = (cr: Pick<Creation, 'race' | 'cls'>, id: string) =>
  ORIGINS[id]!.races.includes(cr.race) && ORIGINS[id]!.classes.includes(cr.cls);
const sum = (record: Record<string, number>) => Object.values(record).reduce((all, one) => all + one, 0);

export function showCreate(ui: UI): void {
  ui.screen = 'create';
  ui.cr = {
    race: 'human',
    sex: 'f',
    cls: 'warrior',
    origin: 'hn',
    preset: 0,
    look: {},
    name: '',
    alloc: {},
    skills: {},
    abilities: [],
    autoLevel: false,
  };
  usualChoice(ui.cr);
  ui.crLook();
  ui.renderCreate();
}

/** A sensible beginning, so that whoever wants to play can play. */
function usualChoice(cr: Creation): void {
  const main = Object.keys(CLASSES[cr.cls]!.attr);
  cr.alloc = { [main[0]!]: 3, [main[1]!]: 2 };
  const c = makeCreature({
    key: 'pc',
    kind: 'pc',
    name: '',
    cls: cr.cls,
    equip:
      cr.cls === 'mage'
        ? { main: 'staff1' }
        : cr.cls === 'rogue'
          ? { main: 'dagger_iron' }
          : { main: 'longsword_iron' },
  });
  const { ab, skill } = buildFor(c);
  cr.abilities = [];
  for (const id of ab)
    if (cr.abilities.length < talents && abilityState({ ...c, abilities: cr.abilities }, id) === 'open')
      cr.abilities.push(id);
  cr.skills = { [skill[0]!]: 1, [skill[1]!]: 1 };
  cr.name = '';
}

/** Nobody is refused: who cannot come from there becomes somebody who can. */
function comeFrom(cr: Creation, origin: string): void {
  const { races, classes } = ORIGINS[origin]!;
  cr.origin = origin;
  if (!races.includes(cr.race)) cr.race = races[0]!;
  if (classes.includes(cr.cls)) return;
  cr.cls = classes[0]!;
  usualChoice(cr);
}

export function crLook(ui: UI): void {
  const cr = ui.cr!;
  const list = PRESETS[cr.race]![cr.sex]!;
  const look: Look = {
    kind: 'humanoid',
    race: cr.race,
    sex: cr.sex,
    ...list[((cr.preset % list.length) + list.length) % list.length],
    ...cr.custom,
  };
  if (!cr.custom?.tattoo && cr.origin === 'se') look.tattoo = 'kinmark';
  if (!cr.custom?.tattoo && cr.origin === 'dc') look.tattoo = 'brand';
  if (cr.sex === 'f') delete look.beard;
  cr.look = look;
  const equip: Record<string, string> =
    cr.cls === 'mage'
      ? { main: 'staff1', chest: 'apprentice_robe' }
      : cr.cls === 'rogue'
        ? { main: 'dagger_iron', off: 'dagger_iron', chest: 'leather_chest', boots: 'leather_boots' }
        : { main: 'longsword_iron', off: 'buckler_iron', chest: 'chain_chest', boots: 'chain_boots' };
  ui.crEnt = makeCreature({
    key: 'pc',
    kind: 'pc',
    name: cr.name,
    race: cr.race,
    cls: cr.cls,
    sex: cr.sex,
    look,
    equip,
    radius: defaultRadius,
  });
  ui.crEnt.uid = 1;
}

type Choice = readonly [key: string, name: string, disabled?: boolean];
function choice(
  ui: UI,
  host: HTMLElement,
  list: readonly Choice[],
  current: string,
  choose: (key: string) => void,
  about?: string,
): void {
  const row = make('div', 'ember-choice');
  for (const [key, name, disabled] of list) {
    const one = button(name, () => {
      choose(key);
      ui.renderCreate();
    });
    one.disabled = disabled ?? false;
    one.classList.toggle('is-on', key === current);
    row.append(one);
  }
  host.append(row);
  if (about) host.append(make('p', 'ember-about', about));
}

const hasPlace = (race: string, cls: string) => Object.keys(ORIGINS).some((id) => fits({ race, cls }, id));
function settle(ui: UI): void {
  const cr = ui.cr!;
  if (!fits(cr, cr.origin)) cr.origin = Object.keys(ORIGINS).find((id) => fits(cr, id)) ?? 'hn';
  ui.crLook();
}

/** Who it is, and where from. */
function whoAndWhence(ui: UI, cr: Creation): HTMLElement {
  const who = make('section', '', make('h3', '', 'Кто'));
  choice(
    ui,
    who,
    [
      ['f', 'Женщина'],
      ['m', 'Мужчина'],
    ],
    cr.sex,
    (key) => {
      cr.sex = key;
      settle(ui);
    },
  );
  choice(
    ui,
    who,
    Object.entries(RACES).map(([id, { name }]) => [id, name]),
    cr.race,
    (key) => {
      cr.race = key;
      if (!hasPlace(key, cr.cls)) {
        cr.cls = 'warrior';
        usualChoice(cr);
      }
      settle(ui);
    },
    RACES[cr.race]!.desc,
  );
  choice(
    ui,
    who,
    Object.entries(CLASSES).map(([id, { name }]) => [id, name, !hasPlace(cr.race, id)]),
    cr.cls,
    (key) => {
      cr.cls = key;
      usualChoice(cr);
      settle(ui);
    },
    CLASSES[cr.cls]!.desc,
  );
  who.append(make('h3', '', 'Откуда'));
  choice(
    ui,
    who,
    Object.entries(ORIGINS).map(([id, { name }]) => [id, name]),
    cr.origin,
    (key) => {
      comeFrom(cr, key);
      settle(ui);
    },
    ORIGINS[cr.origin]!.desc,
  );
  return who;
}

function faceAndName(ui: UI, cr: Creation): HTMLElement {
  const face = make('section', 'is-face');
  if (ui.crEnt) face.append(picture(ui.bodyOf(ui.crEnt), 230, 'ember-body'));
  const turn = (by: number) => {
    cr.preset += by + 60;
    ui.crLook();
    ui.renderCreate();
  };
  const field = Object.assign(make('input'), {
    type: 'text',
    maxLength: 18,
    placeholder: NAMES[cr.race]![cr.sex]![0],
    value: cr.name,
  });
  field.addEventListener('input', () => {
    cr.name = field.value;
  });
  face.append(
    make(
      'div',
      'ember-who',
      button('◀', () => turn(-1)),
      make('b', '', 'Лицо'),
      button('▶', () => turn(1)),
    ),
    field,
  );
  return face;
}

function attributeRows(ui: UI, cr: Creation): HTMLElement[] {
  return Object.entries(ATTR_NAME).map(([key, name]) => {
    const own = 10 + (RACES[cr.race]!.attr[key] ?? 0) + (CLASSES[cr.cls]!.attr[key] ?? 0);
    const put = (by: number) => () => {
      cr.alloc[key] = (cr.alloc[key] ?? 0) + by;
      ui.renderCreate();
    };
    const less = button('−', put(-1));
    less.disabled = (cr.alloc[key] ?? 0) <= 0;
    const more = button('+', put(1));
    more.disabled = sum(cr.alloc) >= attrPoints;
    const row = make(
      'div',
      'ember-row',
      make('span', '', name),
      less,
      make('b', '', String(own + (cr.alloc[key] ?? 0))),
      more,
    );
    row.title = ATTR_HINT[key]!;
    return row;
  });
}

function skillChoice(ui: UI, cr: Creation): HTMLElement {
  const skills = make('div', 'ember-choice');
  for (const [id, [name, about]] of Object.entries(SKILLS)) {
    const one = button(name, () => {
      if (cr.skills[id]) delete cr.skills[id];
      else if (sum(cr.skills) < skillPoints) cr.skills[id] = 1;
      ui.renderCreate();
    });
    one.title = about;
    one.classList.toggle('is-on', Boolean(cr.skills[id]));
    skills.append(one);
  }
  return skills;
}

function abilityChoice(ui: UI, cr: Creation): HTMLElement {
  const tricks = make('div', 'ember-grid');
  for (const { cls, list } of LINES) {
    if (!cls.includes(cr.cls)) continue;
    const id = list[0]!;
    const one = tile(ICONS.ability(id, 40), 40, `${AB[id]!.name}\n${AB[id]!.desc}`, () => {
      if (cr.abilities.includes(id)) cr.abilities = cr.abilities.filter((other) => other !== id);
      else if (cr.abilities.length < talents) cr.abilities.push(id);
      ui.renderCreate();
    });
    one.classList.toggle('is-on', cr.abilities.includes(id));
    tricks.append(one);
  }
  return tricks;
}

/** What the newcomer can do. */
function numbersOf(ui: UI, cr: Creation): HTMLElement {
  const grows = button(cr.autoLevel ? 'Растёт сам: да' : 'Растёт сам: нет', () => {
    cr.autoLevel = !cr.autoLevel;
    ui.renderCreate();
  });
  return make(
    'section',
    '',
    make('h3', '', `Характер (ещё ${attrPoints - sum(cr.alloc)})`),
    ...attributeRows(ui, cr),
    make('h3', '', `Умеет (ещё ${skillPoints - sum(cr.skills)})`),
    skillChoice(ui, cr),
    make('h3', '', `Дерётся (ещё ${talents - cr.abilities.length})`),
    abilityChoice(ui, cr),
    make('p', 'ember-about', cr.abilities.map((id) => AB[id]!.name).join(', ')),
    grows,
  );
}

export function renderCreate(ui: UI): void {
  const cr = ui.cr!;
  const lit = [...ui.layer.querySelectorAll<HTMLElement>('button')].indexOf(document.activeElement as HTMLElement);
  const start = button('В путь', () => ui.beginStory(), 'ember-start');
  const back = button('Назад', () => ui.showTitle());
  const page = make(
    'div',
    'ember-create',
    whoAndWhence(ui, cr),
    faceAndName(ui, cr),
    numbersOf(ui, cr),
    make('footer', '', back, start),
  );
  ui.layer.replaceChildren(page);
  const buttons = [...ui.layer.querySelectorAll<HTMLElement>('button')];
  ((lit >= 0 && ui.isChoosing && buttons[lit]) || start).focus({ preventScroll: true });
  ui.isChoosing = true;
}

export function beginStory(ui: UI): void {
  ui.bookmark.begin(() => begin(ui));
}
function begin(ui: UI): void {
  const cr = ui.cr!;
  const { race, cls, sex, origin, look, alloc, skills, abilities, autoLevel: grows } = cr;
  const name = cr.name.trim() || NAMES[race]![sex]![0]!;
  const game = new Game({ seed: Date.now() & 0xffffff, difficulty: ui.settings.difficulty });
  const options: PlayerOptions = { origin, race, cls, sex, name, look, alloc, skills, abilities, autoLevel: grows };
  // Only the first story that somebody plays explains buttons.
  if (Object.keys(ui.profile().ach).length === 0) game.set('first_ever');
  game.newGame(options);
  ui.cr = null;
  ui.crEnt = null;
  ui.isChoosing = false;
  ui.startGame(game);
  ui.bookmark.step(Infinity);
}

/** The whole figure, as a picture. */
export function bodyOf(ui: UI, c: Creature): string {
  if (!ui.PR) return ICONS.portrait2d(c.look, 128);
  const { pcv } = ui;
  const [width, height] = [pcv.width, pcv.height];
  Object.assign(pcv, { width: 300, height: 400 });
  ui.PR.renderPreview(c, { bg: [0.13, 0.1, 0.075] });
  const made = pcv.toDataURL();
  Object.assign(pcv, { width, height });
  return made;
}

export const itemRecord = (_ui: UI, id: string): Item | undefined => ITEMS[id];
export function growAlone(_ui: UI, c: Creature): void {
  autoLevel(c);
}
/** After a change: the game may have something to tell, and the portrait may be another. */
export function refreshPanel(ui: UI): void {
  ui.handleEvents();
  ui.hudKey = '';
  ui.renderPanel();
}
export function read(ui: UI, id: string): void {
  const text = BOOKS[id];
  if (text) void ui.menus.message(text, ITEMS[id]!.name);
}

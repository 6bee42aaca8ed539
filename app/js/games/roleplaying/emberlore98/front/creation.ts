/*
 * Builds the screen where a hero is made and starts a new game from the result. All choices live
 * in one Creation object: the section builders draw from it, and their handlers change it and call
 * change, which paints the whole screen again. Race, class and origin depend on each other, so the
 * handlers repair the rest when one of them changes. Only setOut turns the choices into a Game.
 */
import { abilityState, buildFor, defaultRadius, makeCreature } from '../rules/character.ts';
import { Game } from '../rules/game.ts';
import type { Creature, Look } from '../rules/types.ts';
import { ORIGINS } from '../story/index.ts';
import { AB, LINES, SKILLS } from '../tables/abilities.ts';
import { ATTR_HINT, ATTR_NAME, CLASSES, PRESETS, RACES } from '../tables/people.ts';
import { NAMES } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { ICONS } from './icons.ts';
import { button, make, picture, tile } from './parts.ts';

/**
 * alloc and skills hold points spent here, not final values. preset may be any whole number, since
 * lookOf wraps it.
 */
interface Creation {
  race: string;
  sex: string;
  cls: string;
  origin: string;
  preset: number;
  name: string;
  alloc: Record<string, number>;
  skills: Record<string, number>;
  abilities: string[];
  autoLevel: boolean;
}
/**
 * These three limits must match what usualChoice hands out: 3 + 2 attribute points, two skills and
 * at most two abilities.
 */
const attrPoints = 5;
const skillPoints = 2;
const talents = 2;

/**
 * Race and class are tested separately, so an origin takes any pairing of its races and classes.
 */
const fits = (cr: Pick<Creation, 'race' | 'cls'>, id: string) =>
  ORIGINS[id]!.races.includes(cr.race) && ORIGINS[id]!.classes.includes(cr.cls);
const sum = (record: Record<string, number>) => Object.values(record).reduce((all, one) => all + one, 0);

function someone(): Creation {
  const cr: Creation = {
    race: 'human',
    sex: 'f',
    cls: 'warrior',
    origin: 'hn',
    preset: 0,
    name: '',
    alloc: {},
    skills: {},
    abilities: [],
    autoLevel: false,
  };
  usualChoice(cr);
  return cr;
}

/** A sensible beginning, so that whoever wants to play can play. */
function usualChoice(cr: Creation): void {
  // The first two attributes listed for the class get 3 and 2 points, so the order of keys in
  // CLASSES matters.
  const main = Object.keys(CLASSES[cr.cls]!.attr);
  cr.alloc = { [main[0]!]: 3, [main[1]!]: 2 };
  // A passing creature, made only so that buildFor and abilityState have something to judge; it
  // never enters the game.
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
  // Each candidate is tested against the abilities picked so far, so an earlier pick can count
  // towards a later one. The order of ab decides who comes first.
  for (const id of ab)
    if (cr.abilities.length < talents && abilityState({ ...c, abilities: cr.abilities }, id) === 'open')
      cr.abilities.push(id);
  cr.skills = { [skill[0]!]: 1, [skill[1]!]: 1 };
}

/** Nobody is refused: who cannot come from there becomes somebody who can. */
function comeFrom(cr: Creation, origin: string): void {
  // Race and class are put right separately. If the class may stay, the method ends early and
  // points already spent are kept; a new class brings its usual choice.
  const { races, classes } = ORIGINS[origin]!;
  cr.origin = origin;
  if (!races.includes(cr.race)) cr.race = races[0]!;
  if (classes.includes(cr.cls)) return;
  cr.cls = classes[0]!;
  usualChoice(cr);
}

function lookOf({ race, sex, origin, preset }: Creation): Look {
  const list = PRESETS[race]![sex]!;
  // The double remainder keeps the index in range for negative numbers too: with four faces, -1
  // becomes 3.
  const look: Look = { kind: 'humanoid', race, sex, ...list[((preset % list.length) + list.length) % list.length] };
  // Set after the preset is spread in, so the mark of these origins replaces any tattoo of the
  // chosen face.
  if (origin === 'se') look.tattoo = 'kinmark';
  if (origin === 'dc') look.tattoo = 'brand';
  if (sex === 'f') delete look.beard;
  return look;
}
const outfits: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  mage: { main: 'staff1', chest: 'apprentice_robe' },
  rogue: { main: 'dagger_iron', off: 'dagger_iron', chest: 'leather_chest', boots: 'leather_boots' },
  warrior: { main: 'longsword_iron', off: 'buckler_iron', chest: 'chain_chest', boots: 'chain_boots' },
};
/**
 * Only for the portrait. The outfit is copied so that the shared table is not handed to the
 * creature.
 */
function figureOf(cr: Creation): Creature {
  const { race, cls, sex, name } = cr;
  const equip = { ...outfits[cls]! };
  const c = makeCreature({
    key: 'pc',
    kind: 'pc',
    name,
    race,
    cls,
    sex,
    look: lookOf(cr),
    equip,
    radius: defaultRadius,
  });
  c.uid = 1;
  return c;
}

/**
 * The key goes to the handler and the name onto the button; leaving out the third part means
 * enabled.
 */
type Choice = readonly [key: string, name: string, disabled?: boolean];
/** A row of which one is chosen. */
function choice(list: readonly Choice[], current: string, choose: (key: string) => void): HTMLElement {
  const row = make('div', 'ember-choice');
  for (const [key, name, disabled = false] of list) {
    const one = button(name, () => choose(key));
    one.disabled = disabled;
    one.classList.toggle('is-on', key === current);
    row.append(one);
  }
  return row;
}

/**
 * True when at least one origin takes this race and class together.
 */
const hasPlace = (race: string, cls: string) => Object.keys(ORIGINS).some((id) => fits({ race, cls }, id));
/** Who it is, and where from. */
function whoAndWhence(cr: Creation, change: () => void): HTMLElement {
  // Wraps each handler: first the change, then the repair, then the repaint. An origin that no
  // longer fits gives way to the first that does.
  const set = (act: (key: string) => void) => (key: string) => {
    act(key);
    if (!fits(cr, cr.origin)) cr.origin = Object.keys(ORIGINS).find((id) => fits(cr, id)) ?? 'hn';
    change();
  };
  const sexes = [
    ['f', 'Женщина'],
    ['m', 'Мужчина'],
  ] as const;
  const races = Object.entries(RACES).map(([id, { name }]) => [id, name] as const);
  // Classes with no origin for the current race are disabled, while races stay open because beOf
  // adjusts the class instead.
  const classes = Object.entries(CLASSES).map(([id, { name }]) => [id, name, !hasPlace(cr.race, id)] as const);
  const origins = Object.entries(ORIGINS).map(([id, { name }]) => [id, name] as const);
  // A class without a place among the new race becomes warrior, and become then resets points,
  // skills and abilities. Otherwise they are kept.
  const beOf = (race: string) => {
    cr.race = race;
    if (!hasPlace(race, cr.cls)) become('warrior');
  };
  const become = (cls: string) => {
    cr.cls = cls;
    usualChoice(cr);
  };
  return make(
    'section',
    '',
    make('h3', '', 'Кто'),
    choice(
      sexes,
      cr.sex,
      set((sex) => {
        cr.sex = sex;
      }),
    ),
    choice(races, cr.race, set(beOf)),
    make('p', 'ember-about', RACES[cr.race]!.desc),
    choice(classes, cr.cls, set(become)),
    make('p', 'ember-about', CLASSES[cr.cls]!.desc),
    make('h3', '', 'Откуда'),
    choice(
      origins,
      cr.origin,
      set((origin) => comeFrom(cr, origin)),
    ),
    make('p', 'ember-about', ORIGINS[cr.origin]!.desc),
  );
}

function faceAndName(cr: Creation, body: string, change: () => void): HTMLElement {
  const face = make('section', 'is-face', picture(body, 230, 'ember-body'));
  const turn = (by: number) => {
    // Adding 60 keeps the number from going below zero. The left arrow adds 59, which is one step
    // back when the count of faces divides 60: with six, 59 % 6 = 5.
    cr.preset += by + 60;
    change();
  };
  const field = Object.assign(make('input'), {
    type: 'text',
    maxLength: 18,
    placeholder: NAMES[cr.race]![cr.sex]![0],
    value: cr.name,
  });
  // No repaint here: it would replace the field while somebody is typing and lose the cursor.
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

function attributeRows(cr: Creation, change: () => void): HTMLElement[] {
  return Object.entries(ATTR_NAME).map(([key, name]) => {
    // The base before spent points: 10 plus what race and class bring. With 2 from one of them and
    // 3 spent, the row shows 15.
    const own = 10 + (RACES[cr.race]!.attr[key] ?? 0) + (CLASSES[cr.cls]!.attr[key] ?? 0);
    const put = (by: number) => () => {
      cr.alloc[key] = (cr.alloc[key] ?? 0) + by;
      change();
    };
    const less = button('−', put(-1));
    // Points can be taken back only down to the base, never below it.
    less.disabled = (cr.alloc[key] ?? 0) <= 0;
    const more = button('+', put(1));
    // The usual choice spends all five, so every plus stays disabled until a minus frees a point.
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

function skillChoice(cr: Creation, change: () => void): HTMLElement {
  const skills = make('div', 'ember-choice');
  for (const [id, [name, about]] of Object.entries(SKILLS)) {
    const one = button(name, () => {
      // A second click takes the skill back. With both points spent, a click on another skill
      // changes nothing.
      if (cr.skills[id]) delete cr.skills[id];
      else if (sum(cr.skills) < skillPoints) cr.skills[id] = 1;
      change();
    });
    one.title = about;
    one.classList.toggle('is-on', Boolean(cr.skills[id]));
    skills.append(one);
  }
  return skills;
}

function abilityChoice(cr: Creation, change: () => void): HTMLElement {
  const tricks = make('div', 'ember-grid');
  for (const { cls, list } of LINES) {
    if (!cls.includes(cr.cls)) continue;
    // Only the first ability of each line is offered to a newcomer.
    const id = list[0]!;
    const one = tile(ICONS.ability(id, 40), 40, `${AB[id]!.name}\n${AB[id]!.desc}`, () => {
      // Giving one up frees its place; when both are taken, a further tile is ignored until then.
      if (cr.abilities.includes(id)) cr.abilities = cr.abilities.filter((other) => other !== id);
      else if (cr.abilities.length < talents) cr.abilities.push(id);
      change();
    });
    one.classList.toggle('is-on', cr.abilities.includes(id));
    tricks.append(one);
  }
  return tricks;
}

/** What the newcomer can do. */
function numbersOf(cr: Creation, change: () => void): HTMLElement {
  const grows = button(cr.autoLevel ? 'Растёт сам: да' : 'Растёт сам: нет', () => {
    cr.autoLevel = !cr.autoLevel;
    change();
  });
  return make(
    'section',
    '',
    make('h3', '', `Характер (ещё ${attrPoints - sum(cr.alloc)})`),
    ...attributeRows(cr, change),
    make('h3', '', `Умеет (ещё ${skillPoints - sum(cr.skills)})`),
    skillChoice(cr, change),
    make('h3', '', `Дерётся (ещё ${talents - cr.abilities.length})`),
    abilityChoice(cr, change),
    make('p', 'ember-about', cr.abilities.map((id) => AB[id]!.name).join(', ')),
    grows,
  );
}

/** Where a hero is made. */
export class Newcomer {
  private readonly ui: UI;
  private cr = someone();
  /** Somebody has begun to choose: the light stays where it is. */
  private isChoosing = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * Starts afresh each time, so choices from an earlier visit are dropped.
   */
  show(): void {
    this.cr = someone();
    this.isChoosing = false;
    this.render();
  }

  private render(): void {
    const { cr, ui } = this;
    // Looked up anew on each call, because painting replaces every button and old references would
    // point to removed ones.
    const buttons = () => [...ui.layer.querySelectorAll<HTMLElement>('button')];
    // The position must be read before the repaint, while the focused button is still in the page;
    // it is -1 when no button has focus.
    const lit = buttons().indexOf(document.activeElement as HTMLElement);
    const change = () => this.render();
    const start = button('В путь', () => ui.bookmark.begin(() => this.setOut()), 'ember-start');
    const back = button('Назад', () => ui.showTitle());
    ui.layer.replaceChildren(
      make(
        'div',
        'ember-create',
        whoAndWhence(cr, change),
        faceAndName(cr, ui.portraits.body(figureOf(cr)), change),
        numbersOf(cr, change),
        make('footer', '', back, start),
      ),
    );
    // Focus returns to the button at the same position, so the keyboard can go on from there. On
    // the first painting, or if that position is gone, it goes to the start button.
    ((lit >= 0 && this.isChoosing && buttons()[lit]) || start).focus({ preventScroll: true });
    this.isChoosing = true;
  }

  private setOut(): void {
    const { cr, ui } = this;
    // The mask keeps the low 24 bits of the clock, so the seed lies between 0 and 16777215.
    const game = new Game({ seed: Date.now() & 0xffffff, difficulty: ui.settings.difficulty });
    // Only the first story that somebody plays explains buttons.
    if (Object.keys(ui.profile().ach).length === 0) game.set('first_ever');
    // The look is worked out from race, sex, origin and preset at this moment. A name of nothing
    // but spaces is replaced by the first in the list, the one the field showed as its hint.
    game.newGame({ ...cr, look: lookOf(cr), name: cr.name.trim() || NAMES[cr.race]![cr.sex]![0]! });
    ui.startGame(game);
    ui.bookmark.step(Infinity);
  }
}

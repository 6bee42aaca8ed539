/*
 * Runs the screen on which a household is put together before it looks for a house. startCAS puts
 * the state into ui.cas and builds the page; a change then goes straight into the member, and
 * casChanged redraws faces and pane, casPane the pane alone. casFrame draws the chosen member on
 * the stage and does nothing once ui.cas is null. Members and their relations lie in two lists of
 * equal length, so whatever adds or removes somebody must touch both. At the end done turns
 * relations into links, clears the state and calls onDone.
 */
import { make } from '#lib/make.ts';
import { FIRST_F, FIRST_M, LAST, sexOf } from '../../kit/names.ts';
import { AGES, type Age, ageIdx, type Gender, Rng } from '../rules/core.ts';
import { ltwOptions, randomSim, zodiacOf } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import {
  BEARDS,
  BOTTOMS,
  CLOTHES,
  EYES,
  GLASSES,
  HAIR_COLORS,
  HAIRS,
  hairsFor,
  type Look,
  makeLook,
  OUTFIT_NAMES,
  type Outfit,
  SKINS,
  TOPS,
} from '../tables/looks.ts';
import { RECIPES } from '../tables/skills.ts';
import { AGE_INFO, FOODS, MUSIC_NAMES, TRAITS } from '../tables/traits.ts';
import { LTW } from '../tables/wishes.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { face, traitPicker } from './dialogs.ts';

type Relation = 'spouse' | 'partner' | 'child' | 'parent' | 'sibling' | 'roommate';
/**
 * Both numbers are places in the members list. For 'parent' the order matters: the first number is
 * the parent, the second the child.
 */
export type Links = [one: number, other: number, kind: string][];

/** Somebody is made here: who lives in the new house, how each looks, and how they are related. */
export interface Wardrobe {
  /**
   * Runs parallel to rels, and the first one here is the head to whom the others are related. It
   * is not empty while the screen is open, as casRemove keeps the last grown-up.
   */
  members: Sim[];
  /** What each is to the first; the first is nothing to himself. */
  rels: (Relation | null)[];
  /**
   * Place in both members and rels; it must stay below their length, since casSim does not check
   * it.
   */
  sel: number;
  family: string;
  rng: Rng;
  cat: 'basics' | 'hair' | 'clothes' | 'personality';
  outfit: string;
  t: number;
  anim: string;
  animUntil: number;
  turn: number;
  el: { root: HTMLElement; cats: HTMLElement; pane: HTMLElement; stage: HTMLElement; family: HTMLElement };
  cv: HTMLCanvasElement;
  onDone: (members: Sim[], links: Links, name: string) => void;
  onCancel: () => void;
}

/**
 * Place in the order of ages from which somebody counts as grown up. The bare 3 further down is
 * another threshold, one step earlier, for lifelong wishes and housemates.
 */
const adult = 4;
/**
 * casAdd does not check this limit itself. casChanged and casBasics keep it by offering no more
 * newcomers once it is reached.
 */
const most = 8;
const relations: Readonly<Record<Relation, string>> = {
  spouse: 'Супруги',
  partner: 'Вместе',
  child: 'Ребёнок',
  parent: 'Родитель',
  sibling: 'Брат или сестра',
  roommate: 'Соседи по дому',
};

const casSim = (ui: UI): Sim => ui.cas!.members[ui.cas!.sel]!;

/**
 * Drops the state and nothing else: casFrame then returns at once, but the mode and the page are
 * left for the caller to change.
 */
export function casCancel(ui: UI): void {
  ui.cas = null;
}

/**
 * One generator, seeded here, serves the later random picks of the screen as well. The state has
 * to be in ui.cas before casChanged runs at the end, because faces and pane are built from it.
 */
export function startCAS(ui: UI, { onDone, onCancel }: Pick<Wardrobe, 'onDone' | 'onCancel'>): void {
  const rng = new Rng(Math.floor(Math.random() * 1e9));
  const family = rng.pick(LAST);
  const first = randomSim(rng, { age: 'ya', last: family });
  const cv = make('canvas');
  const el = {
    root: make('div', 'dhm3-cas'),
    cats: make('div', 'dhm3-cats'),
    pane: make('div', 'dhm3-cas-pane dhm3-scroll'),
    stage: make('div', 'dhm3-stage', cv),
    family: make('div', 'dhm3-cas-family'),
  };
  ui.cas = {
    members: [first],
    rels: [null],
    sel: 0,
    family,
    rng,
    cat: 'basics',
    outfit: 'everyday',
    t: 0,
    anim: 'wave_a',
    animUntil: 2.4,
    turn: 0,
    el,
    cv,
    onDone,
    onCancel,
  };
  ui.mode = 'cas';
  for (const [key, icon, name] of [
    ['basics', 'm_house', 'Кто это'],
    ['hair', 'm_mask', 'Лицо'],
    ['clothes', 'm_shirt', 'Одежда'],
    ['personality', 'm_heart', 'Характер'],
  ] as const) {
    const button = make('button', 'dhm3-tab');
    button.innerHTML = iconSVG(icon, 16);
    button.append(name);
    button.dataset.cat = key;
    button.onclick = () => {
      ui.cas!.cat = key;
      ui.audio.ui('click');
      casPane(ui);
    };
    el.cats.append(button);
  }
  const name = make('input', 'dhm3-field');
  Object.assign(name, { type: 'text', maxLength: 18, value: family });
  name.oninput = () => {
    const { cas } = ui;
    cas!.family = name.value.trim() || 'Безымянные';
    for (const sim of cas!.members) sim.last = cas!.family;
  };
  const button = (label: string, act: () => void) => {
    const made = make('button', 'dhm3-button', label);
    made.onclick = act;
    return made;
  };
  const bottom = make(
    'div',
    'dhm3-cas-bottom',
    make('label', '', 'Семья ', name),
    button('Назад', () => ui.cas!.onCancel()),
    button('Искать дом', () => done(ui)),
  );
  el.root.append(el.family, el.stage, make('div', 'dhm3-cas-side dhm3-panel', el.cats, el.pane, bottom));
  ui.mid.replaceChildren(el.root);
  // Where the pointer last was during a drag. Undefined means that none is going on, so mere
  // hovering turns nobody.
  let from: number | undefined;
  el.stage.addEventListener('pointerdown', (event) => {
    from = event.clientX;
    el.stage.setPointerCapture(event.pointerId);
  });
  el.stage.addEventListener('pointermove', (event) => {
    if (from === undefined) return;
    ui.cas!.turn += (event.clientX - from) / 60;
    from = event.clientX;
  });
  el.stage.addEventListener('pointerup', () => void (from = undefined));
  ui.audio.modeMusic('cas');
  casChanged(ui);
}

/**
 * The links are worked out first, since casLinks reads ui.cas. The state is cleared before the
 * callback, so onDone already finds it null.
 */
function done(ui: UI): void {
  const { members, family, onDone } = ui.cas!;
  const links = casLinks(ui);
  for (const sim of members) {
    sim.last = family;
    sim.outfit = 'everyday';
    if (ageIdx(sim.age) >= 3 && !sim.ltw) sim.ltw = ltwOptions(sim.traits, ui.cas!.rng, 1)[0]!;
  }
  ui.cas = null;
  onDone(members, links, family);
}

/**
 * Moves the clock on, ends a gesture whose time is up and copies a full-body picture to the
 * canvas. The member is read afresh in each frame, so a slider needs no redraw of its own.
 */
export function casFrame(ui: UI, dt: number): void {
  const { cas } = ui;
  if (!cas) return;
  // Pixel density is capped at 2: a stage 300 wide on a screen of density 3 gets a canvas of 600,
  // not 900. The floor of 64 covers a stage that has no size yet.
  const k = Math.min(2, devicePixelRatio || 1);
  const [w, h] = [
    Math.max(64, Math.round(cas.el.stage.clientWidth * k)),
    Math.max(64, Math.round(cas.el.stage.clientHeight * k)),
  ];
  // Setting the size of a canvas wipes it even when the numbers are the same, hence the
  // comparison.
  if (cas.cv.width !== w || cas.cv.height !== h) Object.assign(cas.cv, { width: w, height: h });
  cas.t += dt;
  if (cas.anim !== 'idle' && cas.t > cas.animUntil) cas.anim = 'idle';
  const sim = casSim(ui);
  // The outfit stays on this member when another is selected, which is why casChanged and done see
  // to the everyday clothes by themselves.
  sim.outfit = cas.outfit;
  const picture = ui.photo.fullBody(sim, w, h, cas.turn, cas.t, cas.anim);
  const pen = cas.cv.getContext('2d')!;
  pen.clearRect(0, 0, w, h);
  pen.drawImage(picture, 0, 0);
}

/**
 * The gesture ends by the screen's own clock: begun at 10 with the usual 2.4, it gives way to idle
 * on the first frame after 12.4.
 */
function casPlay(ui: UI, anim: string, seconds = 2.4): void {
  const cas = ui.cas!;
  cas.anim = anim;
  cas.animUntil = cas.t + seconds;
}

/** After every change: bodies, the row of faces, and the open pane. */
function casChanged(ui: UI): void {
  const cas = ui.cas!;
  for (const sim of cas.members) sim._body = undefined;
  const add = make('button', 'dhm3-member is-add');
  add.innerHTML = iconSVG('b_plus', 22);
  ui.tips.on(add, 'Ещё кто-нибудь');
  add.onclick = () => casAdd(ui, 'ya');
  // Faces stand in the order of members, and casBasics relies on that when it finds a label by its
  // place. The button for a newcomer therefore has to come last.
  cas.el.family.replaceChildren(
    ...cas.members.map((sim, at) => {
      // The portrait shows everyday clothes whatever is worn on the stage, so the outfit is
      // swapped just for the drawing and put back right after.
      const outfit = sim.outfit;
      sim.outfit = 'everyday';
      const button = make(
        'button',
        `dhm3-member${at === cas.sel ? ' is-on' : ''}`,
        face(ui, sim, 96),
        make('small', '', sim.first),
      );
      sim.outfit = outfit;
      button.onclick = () => {
        cas.sel = at;
        ui.audio.ui('click');
        casChanged(ui);
      };
      return button;
    }),
    ...(cas.members.length < most ? [add] : []),
  );
  casPane(ui);
}

// Rules of a family.

/** Why somebody cannot be of that age. */
export function casAgeBlock(ui: UI, sim: Sim, age: Age): string | null {
  const { members, rels } = ui.cas!;
  // A grown-up age passes at once. A younger one needs another grown-up in the house, and a spouse
  // or partner may not take it. The first member has no relation of his own, so if he grows young
  // his marriage does not stop him; casFixRels drops it afterwards.
  if (ageIdx(age) >= adult) return null;
  if (!members.some((other) => other !== sim && ageIdx(other.age) >= adult))
    return 'В семье нужен хотя бы один взрослый';
  const rel = rels[members.indexOf(sim)];
  return rel === 'spouse' || rel === 'partner' ? 'Супруги должны быть взрослыми' : null;
}

/**
 * Judges by the two ages whether the member at this place can be of this kind to the first.
 * Siblings fall to the default and fit at any ages. Place 0 would compare the first with himself,
 * so the callers here leave it out.
 */
export function casRelValid(ui: UI, at: number, kind: Relation): boolean {
  const { members, rels } = ui.cas!;
  const [head, other] = [members[0], members[at]];
  if (!head || !other) return false;
  const [a, b] = [ageIdx(head.age), ageIdx(other.age)];
  switch (kind) {
    case 'spouse':
    case 'partner':
      // One spouse or partner is allowed in all. The member's own entry is skipped, so he can
      // still switch between the two kinds.
      return (
        a >= adult && b >= adult && !rels.some((rel, index) => index !== at && (rel === 'spouse' || rel === 'partner'))
      );
    case 'child':
      // Ages 6 and 4 pass, since the gap is 2. Ages 5 and 4 fail, as a grown child needs two
      // steps, while 4 and 3 pass, as one step is enough for a child not yet grown. The parent
      // rule below mirrors this.
      return a >= adult && b < a && b <= adult && (a - b >= 2 || b <= 3);
    case 'parent':
      return b >= adult && b > a && a <= adult && (b - a >= 2 || a <= 3);
    case 'roommate':
      return a >= 3 && b >= 3;
    default:
      return true;
  }
}

function casFixRels(ui: UI): void {
  const cas = ui.cas!;
  // Drops relations that no longer hold after ages or the first member have changed. The new list
  // replaces the old one only when it is complete, so each check sees the same state.
  cas.rels = cas.rels.map((rel, at) => (at > 0 && rel && casRelValid(ui, at, rel) ? rel : null));
}

export function casSetGender(ui: UI, sim: Sim, gender: Gender): void {
  if (sim.gender === gender) return;
  const { rng } = ui.cas!;
  const { skin, hairColor, eyes, fat, fit } = sim.look;
  sim.look = makeLook(rng, gender, sim.age, { skin, hairColor, eyes, fat, fit });
  // Only a name that sexOf gives to the other gender is replaced. One for which it has no answer
  // counts as fitting and stays.
  if ((sexOf(sim.first) ?? gender) !== gender) sim.first = rng.pick(gender === 'm' ? FIRST_M : FIRST_F);
  sim.gender = gender;
  casChanged(ui);
}

/**
 * Clothes are replaced in any case, hair only where it does not fit the new age, and skin, eyes
 * and build stay. The age must be stored before casFixRels, which reads it from the member.
 */
export function casSetAge(ui: UI, sim: Sim, age: Age): void {
  if (sim.age === age) return;
  const { rng } = ui.cas!;
  const fresh = makeLook(rng, sim.gender, age);
  const [was, now] = [sim.age, age];
  sim.look.outfits = fresh.outfits;
  if (was === 'toddler' || now === 'toddler' || !hairsFor(sim.gender, age).includes(sim.look.hair))
    sim.look.hair = fresh.hair;
  // The former colour is not remembered, so whoever leaves old age gets one drawn from the list.
  if (now === 'elder') sim.look.hairColor = fresh.hairColor;
  else if (was === 'elder') sim.look.hairColor = HAIR_COLORS[rng.int(0, 5)]!;
  if (ageIdx(now) < adult) sim.look.beard = '';
  sim.age = age;
  // Traits that need an older age go first; then the rest is cut to the slots of the new age, so
  // those earliest in the list survive.
  sim.traits = sim.traits.filter((key) => ageIdx(TRAITS[key]!.age) <= ageIdx(age)).slice(0, AGE_INFO[age].traits);
  if (ageIdx(age) < 3) sim.ltw = '';
  casFixRels(ui);
  casChanged(ui);
}

/**
 * A newcomer of age 'ya' gets the gender opposite to the first member's and a look of his own.
 * Others get a random gender and the first one's skin, hair colour and eyes. Nobody starts with a
 * relation.
 */
export function casAdd(ui: UI, age: Age): void {
  const cas = ui.cas!;
  const head = cas.members[0]!;
  const isPair = age === 'ya';
  const { skin, hairColor, eyes } = head.look;
  const sim = randomSim(cas.rng, {
    age,
    last: cas.family,
    gender: isPair ? (head.gender === 'm' ? 'f' : 'm') : cas.rng.chance(0.5) ? 'm' : 'f',
    ...(!isPair && { base: { skin, hairColor, eyes } }),
  });
  cas.members.push(sim);
  cas.rels.push(null);
  cas.sel = cas.members.length - 1;
  casFixRels(ui);
  casPlay(ui, 'wave_a');
  ui.audio.ui('hello');
  casChanged(ui);
}

export function casRemove(ui: UI, at: number): void {
  const cas = ui.cas!;
  if (!cas.members.some((sim, index) => index !== at && ageIdx(sim.age) >= adult)) {
    ui.tips.say('В семье должен остаться хотя бы один взрослый.');
    ui.audio.ui('deny');
    return;
  }
  cas.members.splice(at, 1);
  cas.rels.splice(at, 1);
  // If the first one has left, whoever moves up becomes the head and can be nothing to himself.
  // casFixRels then tests the others against his age.
  cas.rels[0] = null;
  cas.sel = Math.min(cas.sel, cas.members.length - 1);
  casFixRels(ui);
  casChanged(ui);
}

/**
 * A child is linked to the first member and also to his spouse or partner. So null, 'spouse',
 * 'child' gives 0 and 1 as spouse, then 0 and 2, and 1 and 2, as parent. For a parent the numbers
 * change sides.
 */
export function casLinks(ui: UI): Links {
  const { rels } = ui.cas!;
  const spouse = rels.findIndex((rel, at) => at > 0 && (rel === 'spouse' || rel === 'partner'));
  return rels.flatMap((rel, at): Links => {
    if (at === 0 || !rel) return [];
    if (rel === 'child') return [[0, at, 'parent'], ...(spouse > 0 ? ([[spouse, at, 'parent']] as Links) : [])];
    return rel === 'parent' ? [[at, 0, 'parent']] : [[0, at, rel]];
  });
}

// Controls.

type Choice = readonly [key: string, label: string];

/**
 * The reason for a block is asked once, while drawing, so the caller must redraw when the state
 * behind it changes. A blocked button still takes clicks, but only to sound a refusal.
 */
export function choices(
  ui: UI,
  pane: HTMLElement,
  list: readonly Choice[],
  now: string,
  act: (key: string) => void,
  cols = 0,
  disabled?: (key: string) => string | null,
): void {
  const grid = make('div', 'dhm3-grid');
  if (cols) grid.style.gridTemplateColumns = `repeat(${cols}, 1fr)`;
  for (const [key, label] of list) {
    const why = disabled?.(key) ?? null;
    const cell = make('button', `dhm3-option${key === now ? ' is-on' : ''}${why ? ' is-off' : ''}`, label);
    if (why) ui.tips.on(cell, why);
    cell.onclick = () => {
      if (why) {
        ui.audio.ui('deny');
        return;
      }
      ui.audio.ui('click');
      act(key);
    };
    grid.append(cell);
  }
  pane.append(grid);
}

export function swatches(
  ui: UI,
  pane: HTMLElement,
  list: readonly (string | readonly [string, string])[],
  now: string | number,
  act: (colour: string, at: number) => void,
  tip?: string,
): void {
  const row = make('div', 'dhm3-swatches');
  list.forEach((entry, at) => {
    const [name, colour] = typeof entry === 'string' ? ['', entry] : entry;
    const cell = make('button', `dhm3-swatch${now === colour || now === at ? ' is-on' : ''}`);
    cell.style.background = colour;
    cell.ariaLabel = name || tip || colour;
    if (name || tip) ui.tips.on(cell, name || tip!);
    cell.onclick = () => {
      ui.audio.ui('click');
      act(colour, at);
    };
    row.append(cell);
  });
  pane.append(row);
}

/**
 * Maps the range onto 0 to 100 and back: between 0 and 1.2 a value of 0.6 stands at 50, and 50
 * gives 0.6 again. The two ends must differ, since their distance is a divisor.
 */
export function slider(
  pane: HTMLElement,
  label: string,
  value: number,
  least: number,
  greatest: number,
  act: (value: number) => void,
): void {
  const field = make('input');
  Object.assign(field, {
    type: 'range',
    min: '0',
    max: '100',
    value: String(Math.round((100 * (value - least)) / (greatest - least))),
  });
  field.oninput = () => act(least + ((greatest - least) * Number(field.value)) / 100);
  pane.append(make('label', 'dhm3-slider', make('span', '', label), field));
}

const title = (pane: HTMLElement, text: string): void => pane.append(make('h4', '', text));

// Panes.

function casBasics(ui: UI, pane: HTMLElement, sim: Sim): void {
  const cas = ui.cas!;
  const name = make('input', 'dhm3-field');
  Object.assign(name, { type: 'text', maxLength: 18, value: sim.first });
  // An emptied field keeps the last name that was not blank. Only the label under the face is
  // rewritten, because casChanged would replace this very field in the midst of typing.
  name.oninput = () => {
    sim.first = name.value.trim() || sim.first;
    const label = cas.el.family.children[cas.sel]?.querySelector('small');
    if (label) label.textContent = sim.first;
  };
  const dice = make('button', 'dhm3-icon');
  dice.innerHTML = iconSVG('b_dice', 18);
  ui.tips.on(dice, 'Кто-нибудь другой');
  // The object itself stays, with its age, gender and place in the family, so the relation to the
  // first member still holds.
  dice.onclick = () => {
    const other = randomSim(cas.rng, { gender: sim.gender, age: sim.age, last: cas.family });
    Object.assign(sim, {
      first: other.first,
      look: other.look,
      traits: other.traits,
      ltw: other.ltw,
      fav: other.fav,
      voice: other.voice,
    });
    casPlay(ui, 'shrug');
    casChanged(ui);
  };
  pane.append(make('div', 'dhm3-row', name, dice));
  choices(
    ui,
    pane,
    [
      ['f', 'Она'],
      ['m', 'Он'],
    ],
    sim.gender,
    (key) => casSetGender(ui, sim, key as Gender),
    2,
  );
  title(pane, 'Сколько лет');
  choices(
    ui,
    pane,
    AGES.filter((age) => age !== 'baby').map((age) => [age, AGE_INFO[age].name]),
    sim.age,
    (key) => casSetAge(ui, sim, key as Age),
    3,
    (key) => casAgeBlock(ui, sim, key as Age),
  );
  if (cas.sel > 0) {
    title(pane, `Кем приходится: ${cas.members[0]!.first}`);
    const fits = (Object.keys(relations) as Relation[]).filter((kind) => casRelValid(ui, cas.sel, kind));
    choices(
      ui,
      pane,
      fits.map((kind) => [kind, relations[kind]]),
      cas.rels[cas.sel] ?? '',
      (key) => {
        cas.rels[cas.sel] = cas.rels[cas.sel] === key ? null : (key as Relation);
        casPane(ui);
      },
      2,
    );
  }
  title(pane, 'Фигура');
  // Made for sliders: the body is forgotten, but the pane is not redrawn, as that would remove the
  // slider during the drag. The small portrait catches up at the next casChanged.
  const change = (part: Partial<Look>) => {
    Object.assign(sim.look, part);
    sim._body = undefined;
  };
  slider(pane, 'Пироги', sim.look.fat, 0, 1, (fat) => change({ fat }));
  slider(pane, 'Гири', sim.look.fit, 0, 1, (fit) => change({ fit }));
  slider(pane, 'Голос', sim.voice, 0, 1, (voice) => {
    sim.voice = voice;
    ui.audio.babble(voice, sim.gender === 'f', false, 0.6);
  });
  if (cas.members.length < most) {
    title(pane, 'Кого ещё позвать');
    choices(
      ui,
      pane,
      AGES.filter((age) => age !== 'baby').map((age) => [age, AGE_INFO[age].name]),
      '',
      (key) => casAdd(ui, key as Age),
      3,
    );
  }
  if (cas.members.length > 1) {
    const away = make('button', 'dhm3-button', `${sim.first}: не с нами`);
    away.onclick = () => casRemove(ui, cas.sel);
    pane.append(away);
  }
}

function casHair(ui: UI, pane: HTMLElement, sim: Sim): void {
  const { look } = sim;
  const change = (part: Partial<Look>) => {
    Object.assign(look, part);
    casChanged(ui);
  };
  title(pane, 'Кожа');
  swatches(ui, pane, SKINS, look.skin, (skin) => change({ skin }));
  title(pane, 'Глаза');
  swatches(ui, pane, EYES, look.eyes, (eyes) => change({ eyes }));
  title(pane, 'Волосы');
  swatches(ui, pane, HAIR_COLORS, look.hairColor, (hairColor) => change({ hairColor }));
  // Each head shows the hair that it stands for.
  const heads = make('div', 'dhm3-heads');
  for (const key of hairsFor(sim.gender, sim.age)) {
    // The copy keeps the prototype, and with it the methods, but has its own look and no _body.
    // Other hair can thus be drawn without changing the member.
    const copy = Object.assign(Object.create(Object.getPrototypeOf(sim) as object), sim, {
      look: { ...look, hair: key },
      outfit: 'everyday',
      _body: undefined,
    }) as Sim;
    const button = make('button', `dhm3-head${key === look.hair ? ' is-on' : ''}`, face(ui, copy, 64));
    ui.tips.on(button, HAIRS[key]![1]);
    button.onclick = () => change({ hair: key });
    heads.append(button);
  }
  pane.append(heads);
  if (sim.gender === 'm' && ageIdx(sim.age) >= adult) {
    title(pane, 'Борода');
    // Paired with BEARDS by place, so the order of both must agree; the glasses below work
    // likewise.
    const names = ['Нет', 'Щетина', 'Усы', 'Клинышек', 'Борода', 'Бородища'];
    choices(
      ui,
      pane,
      BEARDS.map((key, at) => [key, names[at]!]),
      look.beard,
      (beard) => change({ beard }),
      3,
    );
  }
  title(pane, 'Очки');
  choices(
    ui,
    pane,
    GLASSES.map((key, at) => [key, ['Нет', 'Круглые', 'Строгие', 'Тёмные'][at]!]),
    look.glasses,
    (glasses) => change({ glasses }),
    4,
  );
  title(pane, 'Черты');
  const shape = (part: Partial<Look>) => {
    Object.assign(look, part);
    sim._body = undefined;
  };
  slider(pane, 'Нос', look.nose, 0, 1.2, (nose) => shape({ nose }));
  slider(pane, 'Рот', look.mouth, 0, 1.2, (mouth) => shape({ mouth }));
  slider(pane, 'Челюсть', look.jaw, 0, 1, (jaw) => shape({ jaw }));
  // The track yields fractions, but brows are kept whole: 50 on the track is 1.5 and becomes 2.
  slider(pane, 'Брови', look.brows, 0, 3, (brows) => shape({ brows: Math.round(brows) }));
}

function casClothes(ui: UI, pane: HTMLElement, sim: Sim): void {
  const cas = ui.cas!;
  const kinds = Object.entries(OUTFIT_NAMES).filter(([key]) => key !== 'work');
  choices(
    ui,
    pane,
    kinds,
    cas.outfit,
    (key) => {
      cas.outfit = key;
      casPlay(ui, key === 'athletic' ? 'flex' : 'spin');
      casPane(ui);
    },
    2,
  );
  const kind = cas.outfit as 'everyday';
  // A missing kind of outfit starts from the everyday one. The first change stores a full copy
  // under the chosen kind, and the everyday clothes stay as they were.
  const outfit = sim.look.outfits[kind] ?? sim.look.outfits.everyday!;
  const change = (part: Partial<Outfit>) => {
    sim.look.outfits = { ...sim.look.outfits, [kind]: { ...outfit, ...part } };
    casChanged(ui);
  };
  const isFor = (who: string) => who === 'u' || who === sim.gender;
  title(pane, 'Верх');
  // A top brings its sleeves from the table. If the colour was 'skin', picking a top also sets the
  // first cloth colour.
  choices(
    ui,
    pane,
    Object.entries(TOPS)
      .filter(([, [, who]]) => isFor(who))
      .map(([key, [name]]) => [key, name]),
    outfit.top,
    (top) => change({ top, sleeves: TOPS[top]![2], ...(outfit.tc === 'skin' && { tc: CLOTHES[0] }) }),
    2,
  );
  swatches(ui, pane, CLOTHES, outfit.tc, (tc) => change({ tc }));
  if (!['dress', 'gown', 'swimsuit'].includes(outfit.top)) {
    title(pane, 'Низ');
    choices(
      ui,
      pane,
      Object.entries(BOTTOMS)
        .filter(([, [, who]]) => isFor(who))
        .map(([key, [name]]) => [key, name]),
      outfit.bottom,
      (bottom) => change({ bottom, ...(outfit.bc === 'skin' && { bc: CLOTHES[6] }) }),
      2,
    );
    swatches(ui, pane, CLOTHES, outfit.bc, (bc) => change({ bc }));
  }
  title(pane, 'Обувь');
  swatches(ui, pane, CLOTHES, outfit.shoes, (shoes) => change({ shoes }));
}

function casPersonality(ui: UI, pane: HTMLElement, sim: Sim): void {
  const slots = AGE_INFO[sim.age].traits;
  title(pane, `Характер: ${sim.traits.length} из ${slots}`);
  pane.append(traitPicker(ui, sim, slots, () => casPane(ui)));
  pane.append(make('p', 'dhm3-dim', `По звёздам ${zodiacOf(sim.traits)}. Звёзды не спорят.`));
  if (ageIdx(sim.age) >= 3) {
    title(pane, 'Мечта всей жизни');
    const list = make('div', 'dhm3-choices');
    const options = ltwOptions(sim.traits, null, 6);
    // A wish chosen earlier may drop out of the options when the traits change. It is then put in
    // front, so the choice stays visible.
    for (const key of sim.ltw && !options.includes(sim.ltw) ? [sim.ltw, ...options] : options) {
      const button = make(
        'button',
        `dhm3-choice${sim.ltw === key ? ' is-on' : ''}`,
        make('b', '', LTW[key]!.name),
        make('span', '', LTW[key]!.desc),
      );
      button.onclick = () => {
        sim.ltw = key;
        ui.audio.ui('click');
        casPane(ui);
      };
      list.append(button);
    }
    pane.append(list);
  }
  title(pane, 'Любимая музыка');
  choices(
    ui,
    pane,
    Object.entries(MUSIC_NAMES),
    sim.fav.music,
    (music) => {
      sim.fav.music = music;
      casPane(ui);
    },
    3,
  );
  title(pane, 'Любимое блюдо');
  choices(
    ui,
    pane,
    FOODS.map((key) => [key, RECIPES[key]?.name ?? key]),
    sim.fav.food,
    (food) => {
      sim.fav.food = food;
      casPane(ui);
    },
    2,
  );
}

export function casPane(ui: UI): void {
  const cas = ui.cas!;
  const { cats, pane } = cas.el;
  for (const button of cats.querySelectorAll('button'))
    button.classList.toggle('is-on', button.dataset.cat === cas.cat);
  if (cas.cat !== 'clothes') cas.outfit = 'everyday';
  // Emptying the pane loses the scroll position, so it is kept and set again once the new content
  // is in.
  const { scrollTop } = pane;
  pane.replaceChildren();
  const build = { basics: casBasics, hair: casHair, clothes: casClothes }[cas.cat as 'basics'] ?? casPersonality;
  build(ui, pane, casSim(ui));
  pane.scrollTop = scrollTop;
}

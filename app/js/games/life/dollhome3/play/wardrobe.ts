/*
 * Runs the household editor: it holds up to eight sims, shows the chosen one on a canvas and edits
 * that one in a pane with four pages. Members and their ties to the first member sit in two
 * parallel arrays, so both must change at the same index. open must run before draw, which needs a
 * chosen member. Edits that alter portraits go through refresh, which rebuilds the faces and then
 * the pane; lighter ones call showPane, or just write to the sim and let the next draw show it.
 * finish turns the ties into links and hands over the result.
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
import { traitPicker } from './dialogs.ts';
import { face } from './face.ts';

type Relation = 'spouse' | 'partner' | 'child' | 'parent' | 'sibling' | 'roommate';
/**
 * The numbers are indexes into the members array handed to onDone alongside, so the two must keep
 * the same order. With kind 'parent', the first number is the parent and the second the child.
 */
type Links = [one: number, other: number, kind: string][];

type Page = 'basics' | 'hair' | 'clothes' | 'personality';
interface Ends {
  onDone: (members: Sim[], links: Links, name: string) => void;
  onCancel: () => void;
}

/**
 * Compared with ageIdx results: an index of 4 or more counts as grown up in the rules below. The
 * lower bound of 3, used for roommates and lifetime wishes, is written out where it applies.
 */
const adult = 4;
const most = 8;
const relations: Readonly<Record<Relation, string>> = {
  spouse: 'Супруги',
  partner: 'Вместе',
  child: 'Ребёнок',
  parent: 'Родитель',
  sibling: 'Брат или сестра',
  roommate: 'Соседи по дому',
};

// Controls.

type Choice = readonly [key: string, label: string];

/**
 * Appends a grid of buttons to the pane and marks the one whose key equals now. The reason from
 * disabled is worked out once, while building, so the pane must be rebuilt when the answer may
 * have changed. A cols of 0 sets no inline columns.
 */
function choices(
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
    // A refused option stays a live button, not a disabled one, so that it can still show its
    // reason as a tip and answer a click with the deny sound.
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

/**
 * An entry is a bare colour or a pair of name and colour. The current one may be given as a colour
 * or as an index, which is why both are compared. The name labels the button, then the shared tip,
 * then the colour itself.
 */
function swatches(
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
 * The input runs from 0 to 100 whatever the real range is, and the value is scaled both ways. For
 * 0.3 in a range of 0 to 1.2 the handle stands at 25, and 25 gives 0 + 1.2 * 25 / 100 = 0.3 again.
 * The two bounds must differ, or the first formula divides by zero.
 */
function slider(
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

/** Somebody is made here: who lives in the new house, how each looks, and how they are related. */
export class Wardrobe {
  private readonly ui: UI;
  private members: Sim[] = [];
  /** What each is to the first; the first is nothing to himself. */
  private ties: (Relation | null)[] = [];
  /**
   * Index into members of the sim being edited; it must stay inside the array, since the chosen
   * getter asserts that somebody is there.
   */
  private chosenAt = 0;
  private family = '';
  private rng = new Rng(0);
  private page: Page = 'basics';
  private outfit = 'everyday';
  /**
   * Seconds summed up by draw since the screen opened. Poses are timed against it, not against the
   * wall clock.
   */
  private time = 0;
  private pose = 'idle';
  private poseUntil = 0;
  private turn = 0;
  private readonly canvas = make('canvas');
  private readonly root = make('div', 'dhm3-cas');
  private readonly pages = make('div', 'dhm3-cats');
  private readonly pane = make('div', 'dhm3-cas-pane dhm3-scroll');
  private readonly stage = make('div', 'dhm3-stage', this.canvas);
  private readonly faces = make('div', 'dhm3-cas-family');

  constructor(ui: UI) {
    this.ui = ui;
    // Last pointer x while a drag is under way; undefined means no drag, so plain hovering does
    // not turn the figure.
    let from: number | undefined;
    this.stage.addEventListener('pointerdown', (event) => {
      from = event.clientX;
      // Capture keeps the move and up events coming to the stage when the pointer slides off it in
      // mid-drag.
      this.stage.setPointerCapture(event.pointerId);
    });
    this.stage.addEventListener('pointermove', (event) => {
      if (from === undefined) return;
      // Adds just the distance since the last event, because from moves along with the pointer. A
      // drag of 120 pixels adds 2 to the turn in total, however many events it is split into.
      this.turn += (event.clientX - from) / 60;
      from = event.clientX;
    });
    this.stage.addEventListener('pointerup', () => void (from = undefined));
  }

  private get chosen(): Sim {
    return this.members[this.chosenAt]!;
  }

  /**
   * Starts over with one random young member, so nothing from an earlier visit survives. The tabs,
   * the family field and the bottom buttons are made anew, and their handlers close over the
   * callbacks given this time.
   */
  open({ onDone, onCancel }: Ends): void {
    const { ui } = this;
    this.rng = new Rng(Math.floor(Math.random() * 1e9));
    this.family = this.rng.pick(LAST);
    this.members = [randomSim(this.rng, { age: 'ya', last: this.family })];
    Object.assign(this, { ties: [null], chosenAt: 0, page: 'basics', outfit: 'everyday', time: 0, turn: 0 });
    // Has to follow the reset of time: the end of the pose is reckoned from it, here 0 + 2.4.
    this.play('wave_a');
    ui.enter('wardrobe');
    this.pages.replaceChildren();
    for (const [key, icon, name] of [
      ['basics', 'm_house', 'Кто это'],
      ['hair', 'm_mask', 'Лицо'],
      ['clothes', 'm_shirt', 'Одежда'],
      ['personality', 'm_heart', 'Характер'],
    ] as const) {
      const button = make('button', 'dhm3-tab');
      button.innerHTML = iconSVG(icon, 16);
      button.append(name);
      button.dataset.page = key;
      button.onclick = () => {
        this.page = key;
        ui.audio.ui('click');
        this.showPane();
      };
      this.pages.append(button);
    }
    const name = make('input', 'dhm3-field');
    Object.assign(name, { type: 'text', maxLength: 18, value: this.family });
    name.oninput = () => {
      // A field that is empty or holds just spaces gives a stock surname, so the family always has
      // one. The members get it at once and not first in finish.
      this.family = name.value.trim() || 'Безымянные';
      for (const sim of this.members) sim.last = this.family;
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
      button('Назад', onCancel),
      button('Искать дом', () => this.finish(onDone)),
    );
    const side = make('div', 'dhm3-cas-side dhm3-panel', this.pages, this.pane, bottom);
    this.root.replaceChildren(this.faces, this.stage, side);
    ui.mid.replaceChildren(this.root);
    ui.audio.modeMusic('wardrobe');
    this.refresh();
  }

  /**
   * Brings the members into their final state before handing them over. draw may have left the
   * chosen one in another outfit, so all go back to everyday clothes. Whoever has an age index of
   * 3 or more and no lifetime wish gets one drawn to suit the traits.
   */
  private finish(onDone: Ends['onDone']): void {
    const { members, family } = this;
    const links = this.links();
    for (const sim of members) {
      sim.last = family;
      sim.wear('everyday');
      if (ageIdx(sim.age) >= 3 && !sim.ltw) sim.ltw = ltwOptions(sim.traits, this.rng, 1)[0]!;
    }
    onDone(members, links, family);
  }

  /**
   * Called with the seconds since the last frame. It dresses the chosen sim in the outfit picked
   * on the clothes page, has the photo code render the body, and copies that picture to the
   * canvas.
   */
  draw(seconds: number): void {
    // Draws at device resolution but at no more than twice the CSS size: a stage 300 pixels wide
    // on a screen of ratio 3 gets a canvas of 600. The floor of 64 keeps the canvas usable while
    // the stage has no layout yet.
    const k = Math.min(2, devicePixelRatio || 1);
    const [w, h] = [
      Math.max(64, Math.round(this.stage.clientWidth * k)),
      Math.max(64, Math.round(this.stage.clientHeight * k)),
    ];
    // Setting a canvas size reallocates and clears it even when the number is the same, hence the
    // comparison first.
    if (this.canvas.width !== w || this.canvas.height !== h) Object.assign(this.canvas, { width: w, height: h });
    this.time += seconds;
    if (this.pose !== 'idle' && this.time > this.poseUntil) this.pose = 'idle';
    const sim = this.chosen;
    sim.wear(this.outfit);
    const picture = this.ui.photo.fullBody(sim, w, h, this.turn, this.time, this.pose);
    const pen = this.canvas.getContext('2d')!;
    pen.clearRect(0, 0, w, h);
    pen.drawImage(picture, 0, 0);
  }

  /**
   * Holds a pose for 2.4 seconds, after which draw falls back to idle. A second call replaces the
   * pose and starts the time again.
   */
  private play(pose: string): void {
    this.pose = pose;
    this.poseUntil = this.time + 2.4;
  }

  /** After every change: bodies, the row of faces, and the open pane. */
  private refresh(): void {
    const { ui } = this;
    // Puts a new object in place of each look, so that a comparison by reference notices a change
    // even where setAge wrote into the old one. The copy is shallow: outfits are still the same
    // object.
    for (const sim of this.members) sim.look = { ...sim.look };
    ui.tips.hide(); // Its button is about to go.
    const add = make('button', 'dhm3-member is-add');
    add.innerHTML = iconSVG('b_plus', 22);
    ui.tips.on(add, 'Ещё кто-нибудь');
    add.onclick = () => this.add('ya');
    this.faces.replaceChildren(
      ...this.members.map((sim, at) => {
        // Portraits show everyday clothes, so the outfit is swapped just for the call to face and
        // then put back.
        const outfit = sim.outfit;
        sim.wear('everyday');
        const button = make(
          'button',
          `dhm3-member${at === this.chosenAt ? ' is-on' : ''}`,
          face(ui, sim, 96),
          make('small', '', sim.first),
        );
        sim.wear(outfit);
        button.onclick = () => {
          this.chosenAt = at;
          ui.audio.ui('click');
          this.refresh();
        };
        return button;
      }),
      ...(this.members.length < most ? [add] : []),
    );
    this.showPane();
  }

  /** Why somebody cannot be of that age. */
  private whyNotOf(sim: Sim, age: Age): string | null {
    // Grown-up ages are open to everybody. A younger one needs another grown-up in the family and
    // is closed to somebody who is the first member's spouse or partner. Ties that the new age
    // breaks in other ways are not refused here; setAge drops them through mendRelations.
    const { members, ties } = this;
    if (ageIdx(age) >= adult) return null;
    if (!members.some((other) => other !== sim && ageIdx(other.age) >= adult))
      return 'В семье нужен хотя бы один взрослый';
    const rel = ties[members.indexOf(sim)];
    return rel === 'spouse' || rel === 'partner' ? 'Супруги должны быть взрослыми' : null;
  }

  /**
   * Tells whether the member at this index may be that kind of relation to the first member. Kind
   * names what the other is to the first, so 'child' means that the first is the parent.
   */
  private canBe(at: number, kind: Relation): boolean {
    const { members, ties } = this;
    const [head, other] = [members[0], members[at]];
    if (!head || !other) return false;
    const [a, b] = [ageIdx(head.age), ageIdx(other.age)];
    switch (kind) {
      case 'spouse':
      case 'partner':
        return (
          a >= adult &&
          b >= adult &&
          !ties.some((rel, index) => index !== at && (rel === 'spouse' || rel === 'partner'))
        );
      case 'child':
        // The child must be younger and have an index of at most 4. Up to 3 a gap of one is
        // enough, so 4 and 3 pass; a grown child of index 4 needs a gap of two, so 5 and 4 fail
        // while 6 and 4 pass. 'parent' is the same rule with the sides exchanged.
        return a >= adult && b < a && b <= adult && (a - b >= 2 || b <= 3);
      case 'parent':
        return b >= adult && b > a && a <= adult && (b - a >= 2 || a <= 3);
      case 'roommate':
        return a >= 3 && b >= 3;
      default:
        return true;
    }
  }

  /**
   * Drops ties that the ages no longer allow. The new array is assigned after map has finished, so
   * canBe sees the old ties throughout the pass. Index 0 comes out null in any case.
   */
  private mendRelations(): void {
    this.ties = this.ties.map((rel, at) => (at > 0 && rel && this.canBe(at, rel) ? rel : null));
  }

  /**
   * Draws a new look for the other gender but carries over skin, hair colour, eyes and build, so
   * the person stays recognisable.
   */
  private setGender(sim: Sim, gender: Gender): void {
    if (sim.gender === gender) return;
    const { rng } = this;
    const { skin, hairColor, eyes, fat, fit } = sim.look;
    sim.look = makeLook(rng, gender, sim.age, { skin, hairColor, eyes, fat, fit });
    // The first name changes just when it is known to belong to the other sex. When sexOf gives no
    // answer, the fallback makes both sides equal and the name stays.
    if ((sexOf(sim.first) ?? gender) !== gender) sim.first = rng.pick(gender === 'm' ? FIRST_M : FIRST_F);
    sim.gender = gender;
    this.refresh();
  }

  private setAge(sim: Sim, age: Age): void {
    if (sim.age === age) return;
    const { rng } = this;
    const fresh = makeLook(rng, sim.gender, age);
    const [was, now] = [sim.age, age];
    // Clothes always come from the fresh look. The hair style is kept if the new age offers it and
    // no toddler is involved, and the hair colour is replaced on becoming an elder or ceasing to
    // be one.
    sim.look.outfits = fresh.outfits;
    if (was === 'toddler' || now === 'toddler' || !hairsFor(sim.gender, age).includes(sim.look.hair))
      sim.look.hair = fresh.hair;
    if (now === 'elder') sim.look.hairColor = fresh.hairColor;
    else if (was === 'elder') sim.look.hairColor = HAIR_COLORS[rng.int(0, 5)]!;
    if (ageIdx(now) < adult) sim.look.beard = '';
    sim.age = age;
    // Filters before cutting, so a trait not allowed at this age does not take a slot from one
    // that is. Growing older may leave slots free; they are not filled here.
    sim.traits = sim.traits.filter((key) => ageIdx(TRAITS[key]!.age) <= ageIdx(age)).slice(0, AGE_INFO[age].traits);
    if (ageIdx(age) < 3) sim.ltw = '';
    // Has to come after sim.age is set, since canBe reads the ages from the members.
    this.mendRelations();
    this.refresh();
  }

  /**
   * Adds a member and selects it. A 'ya' gets the gender opposite to the first member's; for other
   * ages the gender is drawn at random and the first member's skin, hair colour and eyes are
   * passed on. The limit of eight is kept by the callers, which hide their buttons when the house
   * is full.
   */
  private add(age: Age): void {
    const head = this.members[0]!;
    const isPair = age === 'ya';
    const { skin, hairColor, eyes } = head.look;
    const sim = randomSim(this.rng, {
      age,
      last: this.family,
      gender: isPair ? (head.gender === 'm' ? 'f' : 'm') : this.rng.chance(0.5) ? 'm' : 'f',
      ...(!isPair && { base: { skin, hairColor, eyes } }),
    });
    this.members.push(sim);
    // Until the player says otherwise.
    const kind = ageIdx(age) < adult ? 'child' : 'roommate';
    this.ties.push(kind);
    this.chosenAt = this.members.length - 1;
    // The tie was pushed without a check. A child added while the first member is below the
    // grown-up index, for example, ends up with none.
    this.mendRelations();
    this.play('wave_a');
    this.ui.audio.ui('hello');
    this.refresh();
  }

  private remove(at: number): void {
    const { ui } = this;
    // Looks for a grown-up among the others, so the last member can never be removed and members
    // is never empty.
    if (!this.members.some((sim, index) => index !== at && ageIdx(sim.age) >= adult)) {
      ui.tips.say('В семье должен остаться хотя бы один взрослый.');
      ui.audio.ui('deny');
      return;
    }
    this.members.splice(at, 1);
    this.ties.splice(at, 1);
    // If the first member left, the next one has moved to index 0, where no tie is allowed. The
    // rest are then tested against the new first member.
    this.ties[0] = null;
    // Keeps the selection in range: removing the last of three leaves chosenAt at min(2, 1) = 1.
    this.chosenAt = Math.min(this.chosenAt, this.members.length - 1);
    this.mendRelations();
    this.refresh();
  }

  /**
   * Turns ties to the first member into pairs of indexes. A child also becomes the child of the
   * spouse or partner, if there is one. Ties of null, 'spouse' and 'child' give [0, 1, 'spouse'],
   * [0, 2, 'parent'] and [1, 2, 'parent'].
   */
  private links(): Links {
    const { ties } = this;
    const spouse = ties.findIndex((rel, at) => at > 0 && (rel === 'spouse' || rel === 'partner'));
    return ties.flatMap((rel, at): Links => {
      if (at === 0 || !rel) return [];
      if (rel === 'child') return [[0, at, 'parent'], ...(spouse > 0 ? ([[spouse, at, 'parent']] as Links) : [])];
      return rel === 'parent' ? [[at, 0, 'parent']] : [[0, at, rel]];
    });
  }

  private showBasics(pane: HTMLElement, sim: Sim): void {
    const { ui } = this;
    const name = make('input', 'dhm3-field');
    Object.assign(name, { type: 'text', maxLength: 18, value: sim.first });
    name.oninput = () => {
      sim.first = name.value.trim() || sim.first;
      // Writes the label in place, because refresh would rebuild the pane and take away the field
      // in which the player is typing. The faces stand in member order, so chosenAt finds the
      // right one.
      const label = this.faces.children[this.chosenAt]?.querySelector('small');
      if (label) label.textContent = sim.first;
    };
    const dice = make('button', 'dhm3-icon');
    dice.innerHTML = iconSVG('b_dice', 18);
    ui.tips.on(dice, 'Кто-нибудь другой');
    dice.onclick = () => {
      // Gender and age are kept, so the tie to the first member still fits and needs no mending.
      const other = randomSim(this.rng, { gender: sim.gender, age: sim.age, last: this.family });
      Object.assign(sim, {
        first: other.first,
        look: other.look,
        traits: other.traits,
        ltw: other.ltw,
        fav: other.fav,
        voice: other.voice,
      });
      this.play('shrug');
      this.refresh();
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
      (key) => this.setGender(sim, key as Gender),
      2,
    );
    title(pane, 'Сколько лет');
    choices(
      ui,
      pane,
      AGES.filter((age) => age !== 'baby').map((age) => [age, AGE_INFO[age].name]),
      sim.age,
      (key) => this.setAge(sim, key as Age),
      3,
      (key) => this.whyNotOf(sim, key as Age),
    );
    if (this.chosenAt > 0) {
      title(pane, `Кем приходится: ${this.members[0]!.first}`);
      const fits = (Object.keys(relations) as Relation[]).filter((kind) => this.canBe(this.chosenAt, kind));
      choices(
        ui,
        pane,
        fits.map((kind) => [kind, relations[kind]]),
        this.ties[this.chosenAt] ?? '',
        (key) => {
          // A click on the relation already chosen clears it.
          this.ties[this.chosenAt] = this.ties[this.chosenAt] === key ? null : (key as Relation);
          this.showPane();
        },
        2,
      );
    }
    title(pane, 'Фигура');
    // Does not refresh, since that would replace the slider under the player's finger. The figure
    // on the stage still follows, as draw reads the look anew.
    const change = (part: Partial<Look>) => {
      sim.look = { ...sim.look, ...part };
    };
    slider(pane, 'Пироги', sim.look.fat, 0, 1, (fat) => change({ fat }));
    slider(pane, 'Гири', sim.look.fit, 0, 1, (fit) => change({ fit }));
    slider(pane, 'Голос', sim.voice, 0, 1, (voice) => {
      sim.voice = voice;
      ui.audio.babble(voice, sim.gender === 'f', false, 0.6);
    });
    if (this.members.length < most) {
      title(pane, 'Кого ещё позвать');
      choices(
        ui,
        pane,
        AGES.filter((age) => age !== 'baby').map((age) => [age, AGE_INFO[age].name]),
        '',
        (key) => this.add(key as Age),
        3,
      );
    }
    if (this.members.length > 1) {
      const away = make('button', 'dhm3-button dhm3-cas-away', `${sim.first}: не с нами`);
      away.onclick = () => this.remove(this.chosenAt);
      pane.append(away);
    }
  }

  private showHair(pane: HTMLElement, sim: Sim): void {
    const { ui } = this;
    const { look } = sim;
    // Spreads sim.look and not the look captured above, so what the sliders below have changed
    // since the pane was built is not lost.
    const change = (part: Partial<Look>) => {
      sim.look = { ...sim.look, ...part };
      this.refresh();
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
      const copy = Object.assign(Object.create(Object.getPrototypeOf(sim) as object), sim, {
        look: { ...look, hair: key },
        outfit: 'everyday',
      }) as Sim;
      const button = make('button', `dhm3-head${key === look.hair ? ' is-on' : ''}`, face(ui, copy, 64));
      ui.tips.on(button, HAIRS[key]![1]);
      button.onclick = () => change({ hair: key });
      heads.append(button);
    }
    pane.append(heads);
    if (sim.gender === 'm' && ageIdx(sim.age) >= adult) {
      title(pane, 'Борода');
      // Matched to BEARDS by position, so the two lists must keep the same order and length. The
      // glasses below work the same way.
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
      sim.look = { ...sim.look, ...part };
    };
    slider(pane, 'Нос', look.nose, 0, 1.2, (nose) => shape({ nose }));
    slider(pane, 'Рот', look.mouth, 0, 1.2, (mouth) => shape({ mouth }));
    slider(pane, 'Челюсть', look.jaw, 0, 1, (jaw) => shape({ jaw }));
    // Brows are whole numbers from 0 to 3: the handle at 50 gives 1.5, which is stored as 2.
    slider(pane, 'Брови', look.brows, 0, 3, (brows) => shape({ brows: Math.round(brows) }));
  }

  private showClothes(pane: HTMLElement, sim: Sim): void {
    const { ui } = this;
    const kinds = Object.entries(OUTFIT_NAMES).filter(([key]) => key !== 'work');
    choices(
      ui,
      pane,
      kinds,
      this.outfit,
      (key) => {
        this.outfit = key;
        this.play(key === 'athletic' ? 'flex' : 'spin');
        this.showPane();
      },
      2,
    );
    const kind = this.outfit as 'everyday';
    // An outfit the sim does not have yet is shown as the everyday one. The first change then
    // stores a full copy under its own kind, and everyday stays as it was.
    const outfit = sim.look.outfits[kind] ?? sim.look.outfits.everyday!;
    const change = (part: Partial<Outfit>) => {
      sim.look.outfits = { ...sim.look.outfits, [kind]: { ...outfit, ...part } };
      this.refresh();
    };
    const isFor = (who: string) => who === 'u' || who === sim.gender;
    title(pane, 'Верх');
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
    // These tops leave no choice of a lower half, so its controls are not shown; the stored bottom
    // is kept.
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

  private showPersonality(pane: HTMLElement, sim: Sim): void {
    const { ui } = this;
    const slots = AGE_INFO[sim.age].traits;
    title(pane, `Характер: ${sim.traits.length} из ${slots}`);
    pane.append(traitPicker(ui, sim, slots, () => this.showPane()));
    pane.append(make('p', 'dhm3-dim', `По звёздам ${zodiacOf(sim.traits)}. Звёзды не спорят.`));
    if (ageIdx(sim.age) >= 3) {
      title(pane, 'Мечта всей жизни');
      const list = make('div', 'dhm3-choices');
      const options = ltwOptions(sim.traits, null, 6);
      // A wish chosen earlier may no longer be among the options once the traits have changed. It
      // is then put first, so the current choice stays in sight.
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
          this.showPane();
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
        this.showPane();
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
        this.showPane();
      },
      2,
    );
  }

  /**
   * Rebuilds the open page from the chosen sim's present state. Leaving the clothes page puts the
   * stage back into everyday dress at the next draw.
   */
  private showPane(): void {
    const { pages, pane } = this;
    for (const button of pages.querySelectorAll('button'))
      button.classList.toggle('is-on', button.dataset.page === this.page);
    if (this.page !== 'clothes') this.outfit = 'everyday';
    // Read before the pane is emptied, because emptying it loses the scroll position; without this
    // a click far down the page would throw the player back to the top.
    const { scrollTop } = pane;
    pane.replaceChildren();
    const sim = this.chosen;
    if (this.page === 'basics') this.showBasics(pane, sim);
    else if (this.page === 'hair') this.showHair(pane, sim);
    else if (this.page === 'clothes') this.showClothes(pane, sim);
    else this.showPersonality(pane, sim);
    pane.scrollTop = scrollTop;
  }
}

/*
 * Runs a resting place as two lists, rooms on one level and what the chosen room offers on the
 * other. `options` builds the offers from the current state whenever it is asked, and keys,
 * pointer and drawing all go through it. `run` carries out an offer and, if it has a label, hands
 * that to `pick` so that the story can go on. Around a talk the owner calls `stepAside` and
 * afterwards `resume`, which records the meeting. Views of the rooms are painted bit by bit from
 * `update`, with a common background until they are ready.
 */
import { Work } from '#lib/slices.ts';
import {
  archiveOf,
  buy,
  hasRank,
  isDistant,
  meet,
  nextScene,
  type Person,
  people,
  place,
  trainings,
} from '../../rules/respite.ts';
import type { State } from '../../rules/state.ts';
import type { Story } from '../../rules/story.ts';
import { CAST } from '../../tables/cast.ts';
import { ARCHIVE, PASTIMES, RESPITES, type RespiteDef, SHOP } from '../../tables/respites.ts';
import { ITEMS } from '../../tables/skills.ts';
import { bgFile, drawBg, drawBust, isReady, prepare } from '../art/art.ts';
import type { Audio } from '../audio.ts';
import { draw, measure, wrap } from '../font.ts';
import { Input } from '../input.ts';
import { BOX, bevel, DIM, GOLD, INK, row, SHADOW } from '../kit.ts';
import { type Gfx, Menu } from './menu.ts';

interface Host {
  readonly device?: string;
  readonly vn: { sound: Audio; state: State; story: Story };
  readonly notice: { say(text: string): void };
}
/**
 * An offer with no `isEnabled` counts as allowed; just an explicit false forbids it. `act` runs
 * before the label is picked, and without a label the screen stays where it is.
 */
interface Option {
  name: string;
  note?: string;
  isEnabled?: boolean;
  about?: string;
  /** A label of the story, or something that is done at once. */
  label?: string;
  act?: () => void;
  who?: string;
}

/** A place to rest: rooms, and in each whoever and whatever is there. */
export class RespiteScreen extends Menu<Host> {
  readonly music = 'temple';
  readonly S: State;
  readonly id: string;
  readonly pick: (label: string, isLeaving: boolean) => void;
  readonly def: RespiteDef;
  readonly place: ReturnType<typeof place>;
  readonly rooms: readonly { id: string; name: string }[];
  mode: 'rooms' | 'options' = 'rooms';
  /**
   * The index of the lit offer in `options`, while `sel` of the base class is the index of the
   * room.
   */
  act = 0;
  private isBehind = false;
  private readonly ahead = new Work();

  constructor(ui: Host, { id, pick }: { id: string; pick: (label: string, isLeaving: boolean) => void }) {
    super(ui);
    this.S = ui.vn.state;
    this.id = id;
    this.pick = pick;
    this.def = RESPITES[id]!;
    this.place = place(id);
    this.rooms = this.place.rooms;
    // Queued here and carried out in `update`, so opening the screen does not have to wait for all
    // the views.
    for (const view of Object.values(this.def.views ?? {})) this.paint(bgFile(...view));
    // Starts at the first room that offers something, or at the first of all if none does. This
    // has to come last, since `options` reads `S`, `id` and `def`.
    this.sel = Math.max(
      0,
      this.rooms.findIndex(({ id: room }) => this.options(room).length > 0),
    );
  }

  /**
   * Turns a person into an offer. An open scene supplies its own label; otherwise the common talk
   * of that person is used.
   */
  private talkTo({ who, bond, rank, open, last, viaName }: Person): Option {
    const name = CAST[who]?.name ?? who;
    const scene = open ? nextScene(this.S, who) : undefined;
    const isFar = bond && isDistant(this.S, who, this.id);
    const isUnsaid = this.ui.vn.story.leadsOn(`rs_talk_${who}`);
    return {
      name: scene ? `${name}: присесть рядом` : name,
      who,
      note: `${isUnsaid ? 'не договорили ' : isFar ? 'пока о погоде ' : ''}${bond ? '•'.repeat(rank ?? 0) : last ? 'поговорили' : ''}`,
      ...(viaName && { about: viaName }),
      label: scene?.label ?? `rs_talk_${who}`,
      act: () => {
        // Just noted here, as the scene has yet to be played; `resume` counts it.
        const { respite } = this.S;
        if (respite && scene) respite.meeting = who;
      },
    };
  }

  /** Back from a talk: only now it has happened. */
  resume(): void {
    const { respite } = this.S;
    if (respite?.meeting) meet(this.S, respite.meeting, this.id);
    // Cleared after counting, so that a second `resume` does not count the same meeting twice.
    delete respite?.meeting;
    this.isBehind = false;
    this.mode = 'rooms';
  }

  /** Only the walls are left to be seen while somebody talks. */
  stepAside(): void {
    // `draw` then stops after the background, with `hits` already emptied, so the pointer finds
    // nothing to press.
    this.isBehind = true;
  }

  private get wares(): Option[] {
    // Below rank 2 with pimmo the list is empty, and the shop may then be a room that cannot be
    // entered.
    if (!hasRank(this.S, 'pimmo', 2)) return [];
    return SHOP.items.map(([id, price]) => ({
      name: ITEMS[id]!.name,
      note: `${price} кр. · есть ${this.S.items[id] ?? 0}`,
      about: ITEMS[id]!.about,
      isEnabled: this.S.credits >= price,
      // There is no label, so the shop stays open after a purchase. The list is built anew for the
      // next frame, with the new credits and numbers.
      act: () => {
        const bought = buy(this.S, id);
        this.ui.notice.say(bought.ok ? `Осталось ${this.S.credits} кредитов` : bought.why);
        this.sound.sfx(bought.ok ? 'find' : 'no');
      },
    }));
  }

  /** What is offered in a room. */
  options(room: string): Option[] {
    const there = people(this.S, this.id)
      .filter((person) => person.room === room)
      .map((person) => this.talkTo(person));
    const games = Object.entries(PASTIMES)
      .filter(([, game]) => game.at === this.id && game.room === room)
      .map(([label, { name, about, over = 'наигрались' }]): Option => {
        const isOver = this.S.flags[label] === true;
        return { name, about, label, isEnabled: !isOver, ...(isOver && { note: over }) };
      });
    const archive = archiveOf(this.id);
    // Functions and not ready lists, so that just the room asked for is worked out. Rooms with
    // other ids add nothing here.
    const special: Readonly<Record<string, () => Option[]>> = {
      quiet: () => [
        { name: 'Посидеть молча', label: `rs_meditate_${this.id}` },
        ...trainings(this.S).map(({ id, name, about, enabled, why }) => ({
          name,
          about,
          isEnabled: enabled,
          ...(why && { note: why }),
          label: `tr_${id}`,
        })),
      ],
      archive: () => (archive ? [{ name: ARCHIVE[archive]!.title, label: `rs_archive_${archive}` }] : []),
      shop: () => this.wares,
      door: () => [{ name: this.def.leaveText, label: this.def.leave }],
    };
    return [...there, ...games, ...(special[room]?.() ?? [])];
  }

  get wantsBack(): boolean {
    return this.mode === 'options';
  }

  /** What is seen of the room; until it is painted, the middle of the house. */
  private get outlook(): readonly [bg: string, time: string] {
    const view = this.def.views?.[this.rooms[this.sel]!.id];
    if (view && isReady(bgFile(...view))) return view;
    if (view) this.paint(bgFile(...view));
    return [this.def.bg, this.def.time];
  }

  private paint(file: string): void {
    this.ahead.add(file, () => prepare(file));
  }

  override update(seconds: number): void {
    super.update(seconds);
    // One piece of work per update at the most, so that painting is spread over frames and does
    // not hold up a single one.
    this.ahead.run({ most: 1 });
  }

  private get open(): Option[] {
    return this.options(this.rooms[this.sel]!.id);
  }

  /**
   * Takes undefined too, for an index behind the end of a list that has become shorter, and
   * answers it like a forbidden offer. The second argument of `pick` tells the owner whether this
   * label leaves the place.
   */
  private run(option: Option | undefined): void {
    if (!option || option.isEnabled === false) {
      this.sound.sfx('no');
      return;
    }
    this.sound.click();
    option.act?.();
    if (!option.label) return;
    this.pick(option.label, option.label === this.def.leave);
  }

  /**
   * Returns false for what it does not use, such as Escape among the rooms, and so leaves that key
   * to the caller.
   */
  key(code: string): boolean {
    const by = Number(code === 'ArrowDown' || code === 'KeyS') - Number(code === 'ArrowUp' || code === 'KeyW');
    const isOk = code === 'Enter' || code === 'Space';
    if (this.mode === 'rooms') {
      if (by) this.move(by, this.rooms.length);
      else if (isOk || code === 'ArrowRight' || code === 'KeyD') this.enter();
      else return false;
      return true;
    }
    if (by && this.open.length) {
      // The length is added before the remainder is taken, so that a step up from 0 reaches the
      // last offer and not -1.
      this.act = (this.act + by + this.open.length) % this.open.length;
      this.sound.blip(700);
    } else if (isOk) this.run(this.open[this.act]);
    else if (['Escape', 'Backspace', 'ArrowLeft', 'KeyA'].includes(code)) this.mode = 'rooms';
    else return false;
    return true;
  }

  private enter(): void {
    if (this.open.length === 0) {
      this.sound.sfx('no');
      return;
    }
    this.mode = 'options';
    this.act = 0;
    this.sound.click();
  }

  draw({ g }: Gfx): void {
    this.hits = [];
    drawBg(g, ...this.outlook, this.t);
    if (this.isBehind) return;
    const { open } = this;
    const lit = this.mode === 'options' ? open[this.act] : undefined;
    // Shows whoever belongs to the lit offer, or else the first person in the room, so a game or a
    // ware does not empty the picture.
    const person = lit?.who ?? open.find(({ who }) => who)?.who;
    if (person) drawBust(g, person, { slot: 'right' }, false, this.t);
    const width = Math.max(220, measure('bold', this.place.name) + 24);
    bevel(g, 16, 20, width, 40 + this.rooms.length * 22, ...BOX);
    draw(g, 'bold', this.place.name, 28, 28, GOLD, SHADOW);
    for (const [at, { id, name }] of this.rooms.entries()) {
      const y = 52 + at * 22;
      row(g, name, 22, y, width - 12, {
        isLit: at === this.sel && this.mode === 'rooms',
        isEnabled: this.options(id).length > 0,
      });
      if (at === this.sel && this.mode === 'options') draw(g, 'bold', '»', width - 6, y + 2, GOLD, SHADOW);
      this.hits.push({
        x: 22,
        y,
        w: width - 12,
        h: 22,
        // Works from both levels: a click on another room while offers are open goes straight into
        // that one.
        fn: () => {
          this.sel = at;
          this.enter();
        },
        // Ignored while offers are open; otherwise crossing the list of rooms with the pointer
        // would change the offers.
        hover: () => {
          if (this.mode === 'rooms') this.sel = at;
        },
      });
    }
    this.drawOptions(g, open);
    draw(g, 'text', `Кредиты: ${this.S.credits}`, 28, 450, INK, SHADOW);
    draw(g, 'text', Input.told('Enter: войти. Esc: меню и сохранение', this.ui.device), 150, 450, DIM, SHADOW);
  }

  private drawOptions(g: CanvasRenderingContext2D, open: readonly Option[]): void {
    if (open.length === 0) return;
    const lit = this.mode === 'options' ? open[this.act] : undefined;
    const about = lit?.about ? wrap('text', lit.about, 340) : [];
    // The lower edge stays at 436 and the box grows upwards. Three offers with two lines of
    // description need 16 + 66 + 34 = 116 pixels, so it begins at 320.
    const h = 16 + open.length * 22 + about.length * 17;
    const y = 436 - h; // On the left: no box covers whoever is there.
    bevel(g, 16, y, 376, h, ...BOX);
    for (const [at, { name, note, isEnabled }] of open.entries()) {
      row(g, name, 22, y + 6 + at * 22, 364, {
        isLit: isLit(this, at),
        isEnabled: isEnabled !== false,
        ...(note && { note }),
      });
      this.hits.push({
        x: 22,
        y: y + 6 + at * 22,
        w: 364,
        h: 22,
        // The offer is read again at the moment of the click, so its permission and effect follow
        // the state as it is then, not as it was drawn.
        fn: () => {
          Object.assign(this, { mode: 'options', act: at });
          this.run(this.open[at]);
        },
        hover: () => Object.assign(this, { mode: 'options', act: at }),
      });
    }
    for (const [at, line] of about.entries())
      draw(g, 'text', line, 34, y + 8 + open.length * 22 + at * 17, DIM, SHADOW);
  }
}

/**
 * Defined below the class that uses it, which works because it is not called before something is
 * drawn, when the module has long been loaded.
 */
const isLit = ({ mode, act }: RespiteScreen, at: number): boolean => mode === 'options' && act === at;

/*
 * Draws one hearing as a sheet of buttons and song rows, and turns clicks and keys into calls on
 * the shared Hearing object, which holds the state. The sheet keeps no copy of the song: it asks
 * the hearing what is open, filled or heard and rebuilds its rows, cards and tools from that. The
 * host is told of a listening, an offer, the end or a leaving, and must call step as time passes,
 * so that changes the hearing makes by itself get drawn. The host also closes the sheet.
 */
import type { Stage } from '#kits/games/stage.ts';
import { make } from '#lib/make.ts';
import { type Hole, isHole, type MoodName, motifs, type OwnLine, plain, type Rhyme, words } from '../rules/data.ts';
import { type Hearing, verdicts } from '../rules/hearing.ts';

export interface SheetHost {
  /** Lines that one has. */
  known: readonly string[];
  listen(text: string): void;
  offered(id: string, isRight: boolean): void;
  done(): void;
  leave(): void;
}

const moods = words.moods as Readonly<Record<MoodName, string>>;
const rhymes = words.rhymes as Readonly<Record<Rhyme | '*', string>>;
/**
 * Puts a dot for each consonant and for ь and ъ, so "гора" becomes "·о·а".
 */
const vowels = (text: string) => plain(text).replace(/[бвгджзйклмнпрстфхцчшщьъ]/gi, '·');
/**
 * Takes at most three last letters of the last word: "в поле" gives "оле". Without a space,
 * lastIndexOf gives -1 and the whole text counts as that word.
 */
const tail = (text: string) => text.slice(text.lastIndexOf(' ') + 1).slice(-3);

/** What somebody sings, with its holes, and all lines that could be put there. */
export class SongSheet {
  readonly element = make('div', 'sks98-hearing');
  private readonly hearing: Hearing;
  private readonly host: SheetHost;
  private readonly said = make('p', 'sks98-said');
  private readonly song = make('ol', 'sks98-song');
  private readonly cards = make('div', 'sks98-cards');
  private readonly tools = make('nav', 'sks98-tools');
  private readonly loud = make('div', 'sks98-loud');
  private drawn = '';

  constructor(stage: Stage, hearing: Hearing, host: SheetHost) {
    this.hearing = hearing;
    this.host = host;
    const { foe } = hearing;
    this.element.append(
      make('header', '', make('h3', '', foe.name), this.loud),
      make('p', 'sks98-rule', words.twists[foe.twist]),
      this.song,
      this.cards,
      this.said,
      this.tools,
    );
    stage.element.append(this.element);
    stage.lightOne(this.element);
    this.say(foe.intro);
    this.show();
    // The first tool is the listening button, which exists only after show has run. With the focus
    // there, key has a place to start from.
    this.tools.querySelector('button')!.focus({ preventScroll: true });
  }

  say(text: string): void {
    this.said.textContent = text;
    this.said.classList.remove('is-new');
    void this.said.offsetWidth; // Or the same motion would not begin again.
    this.said.classList.add('is-new');
  }

  /** Arrows lead from card to card, as the eye goes. */
  key(code: string): boolean {
    const way = {
      ArrowLeft: [-1, 0],
      ArrowRight: [1, 0],
      ArrowUp: [0, -1],
      ArrowDown: [0, 1],
      KeyA: [-1, 0],
      KeyD: [1, 0],
      KeyW: [0, -1],
      KeyS: [0, 1],
    }[code];
    const buttons = [...this.element.querySelectorAll('button')];
    const current = document.activeElement as HTMLButtonElement;
    // These two click the focused button. They count as handled even when nothing on the sheet has
    // the focus.
    if (code === 'Space' || code === 'KeyE') {
      if (buttons.includes(current)) current.click();
      return true;
    }
    if (!way) return false;
    const middle = (button: Element) => {
      const { x, y, width, height } = button.getBoundingClientRect();
      return [x + width / 2, y + height / 2] as const;
    };
    // If no button has the focus, the active element is usually the page body, and the way is
    // measured from its middle.
    const [x, y] = middle(current);
    const rated = buttons
      .filter((button) => button !== current)
      .map((button) => {
        const [left, top] = middle(button);
        const along = (left - x) * way[0]! + (top - y) * way[1]!;
        // Distance along the arrow plus 2.4 times the distance aside. For ArrowRight, a card 100
        // to the right in the same row costs 100, while one 50 to the right and 40 lower costs 50
        // + 96 = 146, so the farther one wins.
        return { button, along, cost: along + 2.4 * Math.abs((left - x) * way[1]! + (top - y) * way[0]!) };
      })
      .filter(({ along }) => along > 4)
      .sort((a, b) => a.cost - b.cost);
    rated[0]?.button.focus({ preventScroll: true });
    rated[0]?.button.scrollIntoView({ block: 'nearest' });
    return true;
  }

  /** What changes by itself: moods, lights, loudness. */
  step(): void {
    const { hearing } = this;
    // A loudness of 5 fills the bar and more is cut off there; 2 gives 40%.
    this.loud.style.setProperty('--loud', `${Math.min(100, (hearing.loud / 5) * 100)}%`);
    // Rows and cards are rebuilt only when this text differs from the last one. Whatever else show
    // comes to depend on while a hearing runs must be added here. Loudness stays out, since it is
    // written straight to the style above.
    const state = [
      hearing.open,
      hearing.listened,
      hearing.wanted?.moods.join(),
      hearing.isGreen,
      hearing.sung.join(),
    ].join('|');
    if (state !== this.drawn) {
      this.drawn = state;
      this.show();
    }
  }

  private show(): void {
    const { hearing, host, tools, cards } = this;
    const places = () => [...this.element.querySelectorAll('button')];
    // Rebuilding removes the focused button, so its position is remembered and focused again at
    // the end, cut to the last button if fewer remain. With -1 the focus was elsewhere and is left
    // alone.
    const at = places().indexOf(document.activeElement as HTMLButtonElement);
    this.song.replaceChildren(...hearing.foe.lines.map((line, index) => this.row(line, index)));
    const { twist, told } = hearing.foe;
    cards.hidden = twist === 'listen';
    if (!cards.hidden) {
      const shelves = (['a', 'b', 'c', 'd', 'e'] as const).map((rhyme) => {
        // Known lines are sorted onto shelves by rhyme, and a rhyme without lines gives no shelf.
        // Each known id must exist in motifs.
        const own = host.known.filter((id) => motifs[id]!.rhyme === rhyme);
        return own.length
          ? [make('section', '', make('h4', '', rhymes[rhyme]), ...own.map((id) => this.card(id)))]
          : [];
      });
      cards.replaceChildren(...shelves.flat());
      cards.classList.toggle('is-foggy', twist === 'fog');
      cards.classList.toggle('is-full', host.known.length > 16);
    }
    const tool = (text: string, act: () => void) => {
      const button = make('button', '', text);
      button.type = 'button';
      button.addEventListener('click', act);
      return button;
    };
    // One may listen more often than there is something to be told. Without this limit the second
    // repeat would get a negative count and throw: 5 listenings of 3 give ●●●.
    const count = Math.min(hearing.listened, told.length);
    tools.replaceChildren(
      tool(`Слушать ${'●'.repeat(count)}${'○'.repeat(told.length - count)}`, () => this.listen()),
      tool('Отойти', () => host.leave()),
    );
    if (at >= 0) places()[Math.min(at, places().length - 1)]?.focus({ preventScroll: true });
  }

  private row(line: OwnLine | Hole, index: number): HTMLElement {
    const { hearing } = this;
    const { twist } = hearing.foe;
    if (!isHole(line)) {
      // With "hum", two more rows open per listening: none at first, rows 0 and 1 after one, rows
      // 2 and 3 after two. A mute foe shows everything after the first. Hidden rows still show
      // their ending, from which the rhyme can be told.
      const isHidden =
        (twist === 'hum' && hearing.listened <= index / 2) || (hearing.foe.mute && hearing.listened === 0);
      const text = twist === 'vowels' && hearing.listened < 2 ? vowels(line.text) : plain(line.text);
      return make(
        'li',
        'is-own',
        isHidden ? `${hearing.foe.mute ? '· · · · · ·' : 'М-м-м м-м м-м'} ${tail(plain(line.text))}` : text,
      );
    }
    const fill = hearing.fills[index];
    if (fill) {
      const row = make('li', 'is-filled', plain(motifs[fill]!.text));
      row.dataset.mood = motifs[fill]!.mood;
      return row;
    }
    const isOpen = hearing.open === index;
    // With "free" the rhyme of the open hole comes from what the hearing wants now, so wanted must
    // be set whenever such a hole is open.
    const wanted = isOpen && twist === 'free' ? hearing.wanted!.rhyme : line.rhyme;
    const shown = hearing.shown(index);
    const row = make('li', `is-hole${isOpen ? ' is-open' : ''}`, `____ ____ __${rhymes[wanted]}`);
    for (const mood of shown) {
      const tag = make('i', '', moods[mood]);
      tag.dataset.mood = mood;
      row.append(tag);
    }
    if (!shown.length && twist !== 'free') row.append(make('i', 'is-unknown', 'чего хочет — послушать'));
    if (twist === 'lights' && isOpen)
      row.append(make('i', hearing.isGreen ? 'is-green' : 'is-red', hearing.isGreen ? 'зелёный' : 'красный'));
    return row;
  }

  private card(id: string): HTMLElement {
    const { text, mood } = motifs[id]!;
    const button = make('button', 'sks98-line', plain(text));
    button.type = 'button';
    button.dataset.mood = mood;
    button.title = moods[mood];
    button.addEventListener('click', () => this.offer(id));
    return button;
  }

  private listen(): void {
    // The hearing counts the listening before the host hears of it, because the host picks the
    // line to hum from that count. The end is reported last, since the host then takes the sheet
    // away.
    const text = this.hearing.listen();
    this.say(text);
    this.host.listen(text);
    this.step();
    if (this.hearing.isOver) this.host.done();
  }

  private offer(id: string): void {
    const { hearing, host } = this;
    if (hearing.isOver) return;
    // The number of shouts is kept from before the offer. If it has grown afterwards, his shout is
    // shown in place of the usual words for the verdict.
    const { shouts } = hearing;
    const verdict = hearing.offer(id);
    this.say(hearing.shouts > shouts ? hearing.foe.shout : verdicts[verdict]);
    host.offered(id, verdict === 'fits');
    this.step();
    if (hearing.isOver) host.done();
  }

  close(): void {
    this.element.remove();
  }
}

/*
 * Runs a small text adventure as a mode of its own, with its own places, things and menu, until
 * the net is freed and the finale begins. Keys and clicks choose an option, pick turns the choice
 * into a menu or a command, and cmd echoes it, changes the places of things and prints the answer.
 * Printed rows wait in a list and appear one by one as update runs; meanwhile input only finishes
 * the writing. The hint, and the plan behind autoplay, read the same state backwards from the
 * goal.
 */
import { cursor } from '../../kit/cast/cursors.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { blit, rectFill } from '../../kit/paint/tools.ts';
import type { ModeObject, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { finale } from '../finale.ts';
import { DIRNAME, OBJECTS, type Place, T15, VERBS } from './words.ts';

interface Option {
  id: string;
  label: string;
}
/**
 * Apart from main and with, these names are also the verbs that cmd takes, so the state can be
 * passed on as the command.
 */
type Menu = 'main' | 'go' | 'take' | 'look' | 'use' | 'with';

/** Where a thing is: a place, in one's hands (`inv`, or `jam` when it drips), or gone. */
type Where = Place | 'inv' | 'jam' | 'given';

/**
 * Only these three change places. The other things belong to a room and are listed by here().
 */
const movable = ['respect', 'vottle', 'card'] as const;
type Movable = (typeof movable)[number];
const isMovable = (id: string): id is Movable => (movable as readonly string[]).includes(id);

/** What the Internet says of itself, once nobody sees it. */
const sadness = [
  'ИНТЕРНЕТ сидит на бордюре из букв. Он простужен и смотрит в слово «даль». «Раньше ко мне приходили узнать, — говорит он. — А потом стали приходить поорать».',
  '«Я думал: если никого не отпускать, никто не уйдёт, — говорит ИНТЕРНЕТ. — Логично же? Я проверял. Ошибок не было. Было плохо».',
  'ИНТЕРНЕТ сморкается. Вылетают три ссылки и одна точка с запятой. «Я где-то обронил важное, — говорит он. — Большое такое. Ко всему живому».',
] as const;

/**
 * The transcript keeps this many rows, the empty ones included, and drops the oldest first.
 */
const mostLines = 60;
const broad = 300;
/** The rows of the transcript that are seen, and where the menu begins. */
const [visible, menuTop] = [13, 143];

/** The net as it was before there were pictures: one reads it, and it reads one. */
export class Text15 implements ModeObject {
  readonly kind = 'text15';
  readonly g: Game;
  /**
   * Seconds saved up towards the next row.
   */
  t = 0;
  room: Place = 'west';
  /**
   * The whole progress of the three things. Vottle goes from east to inv to quenna, the card from
   * quenna to inv, jam and given, and respect from west to depths, inv and given.
   */
  at: Record<Movable, Where> = { respect: 'west', vottle: 'east', card: 'quenna' };
  hole = false;
  /** The lake is jam. */
  sweet = false;
  /** Somebody below is ill, and one knows it. */
  sick = false;
  /**
   * Set once respect is given back. From then on there are no options, and commands do nothing.
   */
  over = false;
  /**
   * Places described once already, which get their shorter text on a return.
   */
  private readonly known = new Set<Place>();
  lines: { text: string; color: number }[] = [];
  /**
   * How many rows have been written out so far, counted from the start of the list; never letters.
   */
  shown = 0;
  menu: { state: Menu; item?: string } = { state: 'main' };
  /**
   * The index of the option under the pointer, or -1.
   */
  hover = -1;
  moves = 0;

  /**
   * The fields have their first values by now, which print and describe rely on: both read the
   * current room.
   */
  constructor(g: Game) {
    this.g = g;
    this.print('GLASSWAKE 1.5', 'lamp');
    this.print('Графика не загрузилась. Музыка не загрузилась. Остались буквы. Они держатся.', 'grey');
    this.describe();
  }

  get total(): number {
    return this.lines.length;
  }

  get typing(): boolean {
    return this.shown < this.total;
  }

  print(text: string, name: string = T15[this.room].color): void {
    // The name is looked up in the palette: a single colour is used as it is, a row of shades
    // gives its fifth, and an unknown name falls back to neonB.
    const found = (C as Record<string, unknown>)[name];
    const color =
      name === 'grey'
        ? C.grey[4]
        : typeof found === 'number'
          ? found
          : Array.isArray(found)
            ? Number(found[4])
            : C.neonB[4];
    // Long text is broken into rows that share one colour, and an empty row closes each message.
    this.lines.push(...font.wrap(text, broad).map((row) => ({ text: row, color })), { text: '', color });
    const extra = this.lines.length - mostLines;
    if (extra <= 0) return;
    this.lines.splice(0, extra);
    // Rows cut from the front move the rest up, so shown moves with them. With 58 rows all
    // written, a message of two rows and its blank makes 61: one goes, 60 stay, and shown becomes
    // 57, leaving just the new three to write.
    this.shown = Math.max(0, this.shown - extra);
  }

  // ── What is here ──

  here(): string[] {
    const fixed = {
      west: this.hole ? ['internet', 'hole'] : ['internet'],
      quenna: ['lake'],
      depths: ['presence'],
    } as Partial<Record<Place, string[]>>;
    // A thing that is carried or given away has a state that equals no room, so it drops out of
    // this list by itself.
    return [...(fixed[this.room] ?? []), ...movable.filter((id) => this.at[id] === this.room)];
  }

  inv(): string[] {
    // A card with jam on it is still in one's hands.
    return movable.filter((id) => this.at[id] === 'inv' || this.at[id] === 'jam');
  }

  exits(): Readonly<Record<string, Place>> {
    const { exits } = T15[this.room];
    // The way down is no part of the map's data; it is added once the hole is there, and only in
    // the west.
    return this.room === 'west' && this.hole ? { ...exits, down: 'depths' } : exits;
  }

  objName(id: string): string {
    return id === 'card' && this.at.card === 'jam' ? 'КАРТОЧКА В ВАРЕНЬЕ' : (OBJECTS[id] ?? id);
  }

  describe(): void {
    const { text, again } = T15[this.room];
    // Asked before the room is marked as known, or the long text would never be seen.
    this.print(this.known.has(this.room) ? again : text);
    this.known.add(this.room);
    const seen = this.here();
    if (seen.length) this.print(`Здесь: ${seen.map((id) => this.objName(id)).join(', ')}.`);
  }

  // ── The menu ──

  options(): Option[] {
    if (this.over) return [];
    const back = { id: 'back', label: 'НАЗАД' };
    // Turns ids into options; the label is worked out each time, because the card's name changes
    // with the jam.
    const named = (ids: readonly string[], before = ''): Option[] =>
      ids.map((id) => ({ id, label: `${before}${this.objName(id)}` }));
    const { state, item } = this.menu;
    switch (state) {
      case 'main':
        return VERBS.map(([id, label]) => ({ id, label }));
      case 'go':
        return [...Object.keys(this.exits()).map((id) => ({ id, label: DIRNAME[id]! })), back];
      case 'take':
        return [...named(this.here()), back];
      case 'look':
        return [...named([...this.here(), ...this.inv()]), back];
      case 'use':
        return [...named(this.inv()), back];
      case 'with':
        // The chosen thing is left out, so nothing can be used on itself.
        return [...named([...this.here(), ...this.inv().filter((id) => id !== item)], 'К: '), back];
    }
  }

  /**
   * A choice either opens a further menu or ends in a command. Using takes two choices: the first
   * is kept as item while the second is made.
   */
  pick(id: string): void {
    if (this.over) return;
    this.g.sfx('type');
    const { state, item } = this.menu;
    if (id === 'back') this.menu = { state: 'main' };
    else if (state === 'main') this.pickVerb(id);
    else if (state === 'use') this.menu = { state: 'with', item: id };
    else {
      // Back to the main menu before the command runs. State and item were read out above, so they
      // are not lost.
      this.menu = { state: 'main' };
      if (state === 'with') this.cmd('use', item, id);
      else this.cmd(state, id);
    }
  }

  /**
   * Asking Plimb runs at once, and using with empty hands is answered here without costing a move.
   * Any other verb opens the menu of the same name.
   */
  private pickVerb(id: string): void {
    if (id === 'plimb') this.cmd('plimb');
    else if (id === 'use' && !this.inv().length) {
      this.echo('ПРИМЕНИТЬ');
      this.print('У вас ничего нет. Даже графики.');
    } else this.menu = { state: id as Menu };
  }

  echo(text: string): void {
    this.print(`» ${text}`, 'lamp');
  }

  cmd(verb: string, a = '', b = ''): void {
    if (this.over) return;
    // A command counts even when it achieves nothing; merely walking through menus does not.
    this.moves++;
    if (verb === 'go') {
      this.echo(`ИДТИ ${DIRNAME[a] ?? a}`);
      this.go(a);
    } else if (verb === 'take') {
      this.echo(`ВЗЯТЬ ${this.objName(a)}`);
      this.take(a);
    } else if (verb === 'look') {
      this.echo(`ОСМОТРЕТЬ ${this.objName(a)}`);
      this.look(a);
    } else if (verb === 'use') {
      this.echo(`ПРИМЕНИТЬ ${this.objName(a)} К ${this.objName(b)}`);
      this.use(a, b);
    } else {
      this.echo('СПРОСИТЬ ПЛИМБА');
      this.print(`ПЛИМБ говорит: «${this.hint()}»`, 'grey');
    }
  }

  // ── What happens ──

  go(way: string): void {
    // Only exits open at this moment are found, so going down before there is a hole ends in the
    // refusal.
    const next = this.exits()[way];
    if (!next) {
      this.print('Туда дороги нет. Её не успели написать.');
      return;
    }
    if (way === 'down') this.print('Вы прыгаете в дыру. Падение короткое: всего одно предложение.', 'grey');
    this.room = next;
    this.describe();
  }

  take(id: string): void {
    if (id === 'respect') this.takeRespect();
    else if (id === 'card') {
      // The menu offers the card only while it lies in a room. Once carried it is never put down
      // again, so jam on it can't be lost by taking it twice.
      this.at.card = 'inv';
      this.print('Картонка: «Доктор Квенна. Слушаю. Следующий приём бесплатно». Бесплатно подчёркнуто дважды.');
    } else if (id === 'vottle')
      this.print(
        this.at.vottle === 'quenna'
          ? 'ВОТТЛ занят. Пересчитывает ягоды.'
          : 'ВОТТЛ говорит, что даром его не берут. Нужен хотя бы повод сэкономить.',
      );
    else if (id === 'internet') this.print('Вы берёте ИНТЕРНЕТ за руку. Рука мокрая. Он не отнимает.');
    else if (id === 'hole') this.print('Взять ДЫРУ можно. Положить её некуда: выпадет.');
    else if (id === 'lake')
      this.print(
        this.sweet ? 'Руками варенье не берут. Его берут карточкой.' : 'Слёзы утекают между пальцев. Чужие, солёные.',
      );
    else this.print('ПРИСУТСТВИЕ больше всех ваших карманов. И оно вздрогнуло.');
  }

  /**
   * The same deed has three ends. In the west respect falls through and leaves the hole; below, it
   * is let go only once the card has been given; before that, one merely learns that somebody is
   * ill.
   */
  private takeRespect(): void {
    if (this.room === 'west') {
      Object.assign(this, { hole: true });
      this.at.respect = 'depths';
      this.print(
        'Оно валялось на дороге, все переступали. Вы поднимаете УВАЖЕНИЕ КО ВСЕМУ ЖИВОМУ. Оно гораздо тяжелее, чем о нём пишут. Слово «дорога» трескается. Уважение падает вниз. Остаётся ДЫРА.',
      );
    } else if (this.at.card === 'given') {
      this.at.respect = 'inv';
      this.print('ПРИСУТСТВИЕ отпускает. Теперь УВАЖЕНИЕ лёгкое. Оно всегда лёгкое, когда отдают сами.');
    } else {
      this.sick = true;
      this.print('ПРИСУТСТВИЕ укрылось УВАЖЕНИЕМ, как одеялом, и кашляет. Больше ему укрыться нечем.');
    }
  }

  look(id: string): void {
    // Lets the texts for respect and card depend on whether they are carried, and with or without
    // jam. For other things it is undefined.
    const carried = isMovable(id) ? this.at[id] : undefined;
    const seen: Readonly<Record<string, string>> = {
      hole: 'Глубокая. Снизу кто-то кашляет, очень вежливо.',
      lake: this.sweet
        ? 'Малиновое варенье от берега до берега. Ложки нет. Есть картонка.'
        : 'Озеро из всего, что люди писали ночью и не отправили. Солёное.',
      presence:
        this.at.card === 'given'
          ? 'ПРИСУТСТВИЕ порозовело. Оно тихо гудит на одной ноте. Это оно поёт.'
          : 'Самый первый провод. Он тут был до всех. По нему один человек сказал другому «алло», и с этого всё началось. С тех пор не звонили. Простыл.',
      respect:
        carried === 'inv'
          ? 'Большое, простое, без рекламы.'
          : 'УВАЖЕНИЕ КО ВСЕМУ ЖИВОМУ. На бирке: «Собственность ИНТЕРНЕТА. Нашедшему: он не помнит, что потерял».',
      vottle: 'ВОТТЛ из букв. Самая дорогая из них твёрдый знак. Под мышкой банка: «Малиновое. Для себя».',
      card:
        carried === 'jam'
          ? 'Капает. Пахнет детством и температурой тридцать восемь.'
          : '«Следующий приём бесплатно». Есть люди, которых одно это слово поднимает с места.',
    };
    // Looking teaches the same as trying to take the blanket away, and moves the hint on.
    if (id === 'presence' && this.at.card !== 'given') this.sick = true;
    // The count is kept by the game and asked for only when the Internet is looked at. Count 1
    // gives the first saying, and from 3 on the last one repeats.
    const said = id === 'internet' ? sadness[Math.min(sadness.length, this.g.count('text15.internet')) - 1] : seen[id];
    this.print(said ?? 'Слово как слово.');
  }

  use(a: string, b: string): void {
    // The order matters: first the thing in hand, then what it is used on. The tests below go from
    // the special case to the general one, so a card with jam must come before a plain card for
    // the same target.
    const pair = `${a} ${b}`;
    if (pair === 'respect internet') this.finish();
    else if (pair === 'card vottle' && this.at.vottle === 'east') {
      // Being in the pocket is his new place. With the condition on east gone, using the card on
      // him there would play this scene again.
      this.at.vottle = 'inv';
      this.print(
        '«БЕСПЛАТНО?!» ВОТТЛ запрыгивает к вам в карман целиком, вместе с твёрдым знаком. «Где принимают? Ведите!»',
      );
    } else if (pair === 'vottle lake') {
      Object.assign(this, { sweet: true });
      // He stays at the lake for good, and his jam with him; from now on the card can be dipped.
      this.at.vottle = 'quenna';
      this.print(
        'ВОТТЛ смотрит на чужие слёзы. Долго. Потом молча открывает свою банку. «Не для продажи, — говорит он. — Так». Озеро становится МАЛИНОВЫМ ВАРЕНЬЕМ.',
      );
    } else if (pair === 'card lake' && this.sweet) {
      this.at.card = 'jam';
      this.print('Вы зачерпываете варенье карточкой. Доктор бы одобрила.');
    } else if (pair === 'card lake') this.print('Карточка размокнет. Солёного больным и так хватает.');
    else if (pair === 'card presence' && this.at.card === 'jam') {
      Object.assign(this, { sick: false });
      // The card leaves the hands here, and this state is what makes takeRespect give way.
      this.at.card = 'given';
      this.print(
        'ПРИСУТСТВИЕ облизывает карточку. Первое сладкое за тридцать лет. Кашель становится гудком, гудок становится песней. Одеяло ему больше не нужно.',
      );
    } else if (pair === 'card internet' && this.at.card === 'jam')
      this.print('ИНТЕРНЕТ качает головой: «Мне уже давали. Отнесите тому, кто внизу. Он старше».');
    else if (pair === 'card presence') this.print('ПРИСУТСТВИЕ читает по слогам и вздыхает: «До приёма не дойду».');
    else if (a === 'vottle') this.print('ВОТТЛ оценивает, называет сумму и прячется обратно в карман.');
    else if (a === 'respect') this.print('Подходит. Оно ко всему подходит. Но ждёт его один ИНТЕРНЕТ.');
    else this.print('Слова постояли рядом и не составились в предложение.');
  }

  /**
   * Goes from the end of the puzzle to its start, and the first line that fits wins. With the card
   * on the way to jam, say, nothing about Vottle is said any more. Unlike the plan, it waits for
   * somebody to be known as ill before it speaks of a doctor.
   */
  hint(): string {
    const { at, hole, sweet } = this;
    if (at.respect === 'inv') return 'У нас Уважение! Отдадим его Интернету! Он на западе, на бордюрчике!';
    if (!hole) return 'На западе лежит Уважение! На дороге! Подними, а то наступят!';
    if (at.card === 'given') return 'Он внизу поёт! Теперь он отдаст Уважение! Спустимся!';
    if (at.card === 'jam') return 'Варенье надо вниз! К тому, кто кашляет! Не лижи! Я уже лизнул!';
    if (!this.sick) return 'В дыре кто-то кашляет! Пойдём посмотрим, кто!';
    if (at.card === 'quenna') return 'Кашляющим нужна доктор! На севере озеро, там её карточка!';
    if (sweet) return 'Зачерпни варенья карточкой! Карточка это ложка, только честная!';
    if (at.vottle === 'east') return 'У Воттла варенье! Он на востоке! Покажи ему слово «бесплатно»!';
    return 'Озеро грустное и солёное! А у Воттла в банке сладкое! Познакомь их!';
  }

  finish(): void {
    const { g } = this;
    this.at.respect = 'given';
    this.print('Вы возвращаете ИНТЕРНЕТУ его уважение ко всему живому. Он молчит и сопит в него носом.');
    this.print('«Идите домой, — говорит ИНТЕРНЕТ. — Все. Я отпускаю. Очки можно снять. Они, кстати, давят».', 'lamp');
    this.print('ИГРА ОКОНЧЕНА.', 'neonA');
    // Closes menus and commands before the ending starts, so nothing can be done while the last
    // rows are written.
    this.over = true;
    g.flags.netFreed = true;
    g.sfx('chime');
    g.run(this.ending(), { name: 'text15end' });
  }

  private *ending(): Script {
    const { g } = this;
    // Waits until the last row is written. It also goes on when something else has taken over the
    // game, since the writing might then never finish.
    yield g.until(() => g.drive !== this || !this.typing);
    yield 2.4;
    yield g.fadeOut(1 / 1.2);
    // The game is handed back to the rooms before the finale, which sets up a room and moves
    // actors.
    g.mode = 'room';
    g.drive = null;
    g.keep(); // Whoever closes the window now has freed the net all the same.
    yield* finale(g);
  }

  // ── Input ──

  key(name: string): boolean {
    // While text is being written any key only brings up the rest. It is used up by that, so it
    // can't choose an option nobody has seen yet.
    if (this.typing) {
      this.shown = this.total;
      return true;
    }
    if (/^[1-9]$/.test(name)) {
      const option = this.options()[Number(name) - 1];
      if (option) this.pick(option.id);
      // A digit counts as taken even when no option has that number.
      return true;
    }
    // In the main menu there is nothing to go back to, so Escape is reported as not used.
    if (name !== 'Escape' || this.menu.state === 'main') return false;
    this.menu = { state: 'main' };
    return true;
  }

  private spot(i: number): readonly [x: number, y: number] {
    const rows = 5;
    // Five rows in the left column, then the right one: option index 6 lies at 166, 154.
    return [i < rows ? 10 : 166, menuTop + (i % rows) * 11];
  }

  pointer(x: number, y: number): void {
    this.hover = this.typing
      ? -1
      : this.options().findIndex((_, i) => {
          const [left, top] = this.spot(i);
          // Each field is 154 wide and 11 high, the same as the distance between rows, so they
          // touch without gaps or overlap.
          return x >= left - 4 && x < left + 150 && y >= top - 1 && y < top + 10;
        });
  }

  click(x: number, y: number, button = 0): void {
    if (this.typing) this.shown = this.total;
    else if (button === 2) this.key('Escape');
    else {
      // Looks again where the pointer is, so a click without a move before it hits the right
      // option. After the choice the menu may be another one, hence the second call.
      this.pointer(x, y);
      const option = this.options()[this.hover];
      if (option) this.pick(option.id);
      this.pointer(x, y);
    }
  }

  update(seconds: number): void {
    this.t += seconds;
    // One row for each 0.09 seconds. A long step of 0.3 writes three rows and keeps 0.03 for the
    // next.
    while (this.t > 0.09 && this.typing) {
      this.t -= 0.09;
      this.shown++;
    }
    // Without this, time spent reading would pile up and the next message would appear all at
    // once.
    if (!this.typing) this.t = 0;
  }

  /** The way out, one command after the other. */
  autoplay(): void {
    if (this.over) return;
    // Finishes the writing first, so a run of commands does not wait for the clock.
    this.shown = this.total;
    const [verb, a, b] = this.plan();
    this.cmd(verb, a, b);
  }

  /**
   * One command at a time, worked out from the state alone, so it can take over from any point of
   * the game.
   */
  private plan(): readonly [verb: string, a: string, b?: string] {
    const { at, room } = this;
    // In the right room it gives the deed itself, elsewhere one step on the way there. With the
    // jammed card at the lake, it goes west first, then down, then uses the card.
    const walk = (goal: Place, ...deed: readonly [string, string, string?]): readonly [string, string, string?] =>
      room === goal ? deed : ['go', this.wayTo(goal)];
    if (at.respect === 'inv') return walk('west', 'use', 'respect', 'internet');
    if (!this.hole) return walk('west', 'take', 'respect');
    if (at.card === 'given') return walk('depths', 'take', 'respect');
    if (at.card === 'jam') return walk('depths', 'use', 'card', 'presence');
    if (at.card === 'quenna') return walk('quenna', 'take', 'card');
    if (this.sweet) return walk('quenna', 'use', 'card', 'lake');
    return at.vottle === 'east' ? walk('east', 'use', 'card', 'vottle') : walk('quenna', 'use', 'vottle', 'lake');
  }

  /** All ways lead through the west. */
  private wayTo(goal: Place): string {
    const exits = Object.entries(this.exits());
    // A direct exit wins, else the way to the west. The first exit is the last resort if neither
    // is there.
    const direct = exits.find(([, next]) => next === goal) ?? exits.find(([, next]) => next === 'west');
    return (direct ?? exits[0]!)[0];
  }

  // ── The picture ──

  render(frame: Buf, g: Game): void {
    frame.px.fill(C.black);
    // The last 13 written rows: with 20 written, those from index 7 to 19.
    const shown = this.lines.slice(Math.max(0, this.shown - visible), this.shown);
    for (const [row, { text, color }] of shown.entries()) font.draw(frame, text, 10, 6 + row * 10, color, 0);
    // The block after the text blinks, half a second off and half a second on.
    if (Math.floor(g.time * 2) % 2) rectFill(frame, 10, 7 + shown.length * 10, 6, 8, C.neonB[4]);
    rectFill(frame, 8, menuTop - 6, 304, 1, C.teal[1]);
    // The menu stays away while text is being written, in step with pointer, which finds no option
    // then.
    if (this.typing) return;
    for (const [i, { label }] of this.options().entries()) {
      const [x, y] = this.spot(i);
      const isHovered = i === this.hover;
      font.draw(frame, `${i + 1}`, x, y, C.teal[2], 0);
      font.draw(frame, label, x + 10, y, isHovered ? C.yellow[4] : C.grey[5], 0);
    }
    if (this.over) return;
    // Drawn last, to lie above the text, and shifted by the cursor's own hot point so that its tip
    // is where the mouse is.
    const { buf, hx, hy } = cursor('use', this.hover >= 0);
    blit(frame, buf, g.mx - hx, g.my - hy);
  }
}

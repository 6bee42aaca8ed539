import './hearts.css';
import './texts.ts';
import { type CardKeys, cardKeys, type Stop } from '#kits/cards/card-keys.ts';
import { CardTable, type LaidCard, showPicture } from '#kits/cards/card-table.ts';
import { Lifetime } from '#lib/lifetime.ts';
import '#kits/cards/card-art.ts';
import { paintPortrait, portraitSize } from '#kits/cards/portrait.ts';
import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { isAttended } from '#kits/games/desktop/game-window.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { i18n, inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { measureScreen } from '#shell/windows-in-view.ts';
import { DeskGameMenus } from '../kit/desk-game.ts';
import { type Card, isQueen, type Played } from './cards.ts';
import { type Occasion, people } from './people.ts';
import { readRecord, recordOf } from './record.ts';
import { type Direction, HeartsGame, type Player } from './rules.ts';

const winId = 'app_hearts';
/** The table, and what the window has around it. */
const size = { width: 634, height: 440 };
const frame = { width: 6, height: 63 };
const handHeight = 104;
const raised = 14;
/** The score leaves so much of the table free when there is a moon to be seen. */
const skyHeight = 165;

/** Where each seat's card of the trick lies. */
const trickPlaces = [
  [282, 212],
  [219, 164],
  [282, 114],
  [345, 164],
] as const;
/** Where the others have their cards; each next one lies a step further. */
const hands = [
  undefined,
  { x: 8, y: 122, dx: 0, dy: 9 },
  { x: 214, y: 8, dx: 12, dy: 0 },
  { x: size.width - 79, y: 122, dx: 0, dy: 9 },
] as const;
/** Where a trick goes when somebody takes it. */
const takenPlaces = [
  [282, size.height],
  [-71, 164],
  [282, -96],
  [size.width, 164],
] as const;
/** The user's name counts from below. */
const seats = [
  [3, -34],
  [4, 44],
  [130, 12],
  [size.width - 82, 44],
] as const;
const remarkPlaces = [undefined, [86, 98], [130, 112], [440, 58]] as const;
/** When all speak at once. */
const protestPlaces = [undefined, [10, 142], [118, 96], [470, 118]] as const;

export class AppHearts extends HeartsGame {
  private life = new Lifetime();
  /** Ends with the game in hand: what was to happen later must not reach the next one. */
  private gameLife = new Lifetime();
  private table = new CardTable();
  /** A small screen leaves less of the table. */
  private height = size.height;
  private keys: CardKeys | undefined;
  private passButton: HTMLButtonElement | undefined;
  private showStatus: () => void = () => {};
  /** It has risen, and stands over the table until the next hand. */
  private night: HTMLElement | undefined;
  /** The last trick, on its way to whoever took it. */
  private leaving: { taker: number; cards: readonly Played[] } | undefined;
  private readonly begun = new BegunGame({
    key: 'orvane_hearts_game',
    window: winId,
    record: () => (this.isBegun ? recordOf(this) : undefined),
    lay: (stored) => this.lay(stored),
    goOn: () => this.takeUp(),
    isLong: () => this.sheet.length > 0 || this.trickNumber > 4,
  });
  private readonly menus = new DeskGameMenus({
    id: 'hearts',
    about: { title: 'hearts.aboutTitle', text: 'hearts.aboutText' },
    commands: {
      new: () => this.begun.giveUp(() => this.startNewGame()),
      score: () => this.showScoreDialog(false),
    },
  });

  constructor() {
    super(Math.random, () => {});
    this.later = (milliseconds, act) => {
      // Nobody plays on while the user is looking elsewhere.
      const due = () => (isAttended(winId) ? act() : void this.gameLife.after(250, due));
      this.gameLife.after(milliseconds, due);
    };
  }

  // ── The window ──

  open(): WindowRecord {
    const room = measureScreen().ground - frame.height;
    if (!winManager.hasWindow(winId)) this.height = Math.min(size.height, room);
    const opened = winManager.createWindow({
      id: winId,
      title: t('hearts.title'),
      icon: 'hearts',
      width: size.width + frame.width,
      height: this.height + frame.height,
      resizable: false,
    });
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build(opened: WindowRecord): void {
    const { body, life } = opened;
    this.life = life;
    this.table = new CardTable();
    const { element } = this.table;
    this.passButton = pushButton('', () => this.passCards(), 'hearts-pass');
    element.append(...this.players.map((_, seat) => this.createSeat(seat)), this.passButton);
    const menuItems = () => [
      this.menus.item('deskGame.new', 'new', { shortcut: 'F2' }),
      this.menus.item('hearts.score', 'score', { shortcut: 'F4' }),
    ];
    const menus = this.menus.bar(menuItems, life);
    body.append(make('div', 'hearts', menus, element, make('div', 'status-bar', make('div', 'status-pane'))));
    this.keys = cardKeys(element, { stops: () => this.stops(), press: (key) => this.pressKey(key) }, life);
    life.onEnd(() => {
      this.keys = undefined;
    });
    element.addEventListener(
      'pointerdown',
      (event) => {
        const card = this.ownCard(this.table.idOf(event));
        if (card && event.button === 0) this.choose(card);
      },
      { signal: life.signal },
    );
    this.begun.open(opened);
    showInLanguage(life, () => {
      winManager.setTitle(winId, t('hearts.title'));
      this.showStatus();
      this.render();
    });
    element.focus();
  }

  private createSeat(seat: number): HTMLElement {
    const place = make('div', 'hearts-player');
    const person = people[seat];
    if (person) {
      const canvas = make('canvas');
      Object.assign(canvas, { width: portraitSize, height: portraitSize });
      paintPortrait(canvas.getContext('2d')!, person.portrait);
      place.append(canvas);
    }
    place.append(make('div'));
    const [x, y] = seats[seat]!;
    place.style.left = `${x}px`;
    place.style.top = `${y < 0 ? this.height + y : y}px`;
    return place;
  }

  command(cmd: string): void {
    this.menus.run(cmd);
  }

  isRu(): boolean {
    return i18n.getLanguage() === 'ru';
  }

  playerName({ name }: Pick<Player, 'name'>): string {
    return t(`hearts.${name}`);
  }

  /** A function is asked again when the language changes. */
  setStatus(text: string | (() => string)): void {
    this.showStatus = () => {
      const pane = winManager.windows.get(winId)?.body.querySelector('.status-pane');
      if (pane) pane.textContent = typeof text === 'string' ? text : text();
    };
    this.showStatus();
  }

  // ── The game goes on ──

  private beginAnew(): void {
    this.gameLife.end();
    this.gameLife = this.life.child();
  }

  override startNewGame(): void {
    this.beginAnew();
    super.startNewGame();
  }

  private lay(stored: unknown): void {
    const found = readRecord(stored);
    Object.assign(this, found?.state ?? { phase: 'idle', sheet: [] });
    for (const [seat, player] of this.players.entries()) Object.assign(player, found?.players[seat]);
  }

  override takeUp(): void {
    this.beginAnew();
    this.leaving = undefined;
    this.night?.remove();
    this.night = undefined;
    super.takeUp();
    this.render();
  }

  override startHand(): void {
    this.night?.remove();
    this.night = undefined;
    window.soundSys?.playCardFlip();
    super.startHand();
  }

  passPrompt(direction: Direction): string {
    const names = { left: 'passLeft', right: 'passRight', across: 'passAcross', none: '' };
    return t(`hearts.${names[direction]}`);
  }

  protected override onPassing(direction: Direction): void {
    this.setStatus(() => `${this.passPrompt(direction)}.`);
  }

  override updateTurnStatus(): void {
    const player = this.players[this.turnIndex]!;
    const opens = this.trickNumber === 1 && this.trick.length === 0;
    this.setStatus(() => {
      const isRussian = this.isRu();
      if (!player.isHuman) return `${this.playerName(player)}${isRussian ? ' думает...' : ' is thinking...'}`;
      if (opens) return isRussian ? 'Ваш ход: начните с двойки треф.' : 'Lead with the 2 of Clubs.';
      return isRussian ? 'Ваш ход. Выберите карту.' : 'Your turn to play a card.';
    });
  }

  protected override onPlayed(_played: Played): void {
    window.soundSys?.playCardPlace();
  }

  protected override onTrick(taker: number, cards: readonly Played[]): void {
    this.leaving = { taker, cards };
    this.life.after(180, () => {
      this.leaving = undefined;
      this.render();
    });
    const queen = cards.find(({ card }) => isQueen(card));
    if (!queen) return;
    if (taker === 0) this.say(queen.seat, 'gaveQueen');
    else this.say(taker, 'tookQueen');
  }

  override finishHand(): void {
    this.setStatus('');
    super.finishHand();
  }

  protected override onMoon(shooter: Player): void {
    const name = this.playerName(shooter);
    this.setStatus(() => `${this.playerName(shooter)}${this.isRu() ? ' срывает банк!' : ' shot the moon!'}`);
    if (shooter.isHuman) for (const seat of [1, 2, 3]) this.say(seat, 'robbed', seat === 1);
    else this.say(this.players.indexOf(shooter), 'moon');
    this.raiseMoon();
    window.appPinnet?.onHeartsEvent?.('moon', { human: shooter.isHuman, name });
  }

  private raiseMoon(): void {
    this.night?.remove();
    this.night = make('div', 'hearts-night', make('div'));
    this.table.element.prepend(this.night);
  }

  private say(seat: number, occasion: Occasion, isFirst = true): void {
    const place = (occasion === 'robbed' ? protestPlaces : remarkPlaces)[seat];
    const person = people[seat];
    if (!place || !person) return;
    const { element } = this.table;
    if (isFirst) for (const earlier of element.querySelectorAll('.hearts-remark')) earlier.remove();
    const remark = make('div', 'hearts-remark', inLanguage(person.says[occasion]));
    [remark.style.left, remark.style.top] = [`${place[0]}px`, `${place[1]}px`];
    element.append(remark);
    this.life.after(occasion === 'robbed' ? 9000 : 3200, () => remark.remove());
  }

  // ── The table ──

  override render(): void {
    if (!this.keys) return;
    this.table.lay(this.laidCards());
    this.table.element.querySelectorAll('.hearts-player').forEach((place, seat) => {
      const player = this.players[seat]!;
      place.lastElementChild!.textContent = `${this.playerName(player)}: ${player.score + (this.phase === 'idle' ? 0 : player.handPoints)}`;
      place.classList.toggle('is-turn', this.phase === 'playing' && this.turnIndex === seat);
    });
    const button = this.passButton!;
    button.hidden = this.phase !== 'passing';
    button.disabled = this.selectedPassIds.length !== 3;
    button.textContent = t('hearts.pass');
    this.keys.follow();
  }

  private laidCards(): LaidCard[] {
    const others = this.players.flatMap(({ hand }, seat) => {
      const place = hands[seat];
      const first = (13 - hand.length) / 2; // The rest moves together towards the middle.
      return place
        ? hand.map((card, index) => {
            const at = first + index;
            const node = this.createCardNode(card, false);
            return { card: node, x: Math.round(place.x + at * place.dx), y: Math.round(place.y + at * place.dy) };
          })
        : [];
    });
    const trick = this.trick.map(({ seat, card }) => {
      const [x, y] = trickPlaces[seat]!;
      return { card: this.createCardNode(card, true), x, y: Math.round((y * this.height) / size.height) };
    });
    const taken = (this.leaving?.cards ?? []).map(({ card }) => {
      const [x, y] = takenPlaces[this.leaving!.taker]!;
      return { card: this.createCardNode(card, true), x, y };
    });
    return [
      ...taken,
      ...others,
      ...trick,
      ...this.ownPlaces().map((at) => ({ ...at, card: this.createCardNode(at.card, true) })),
    ];
  }

  private ownPlaces(): { card: Card; x: number; y: number }[] {
    const { hand } = this.players[0]!;
    const step = 33;
    const left = (size.width - 71 - (hand.length - 1) * step) / 2 + 9; // On the left stands the user's name.
    return hand.map((card, index) => {
      const isUp = this.selectedPassIds.includes(card.id) || this.receivedIds.includes(card.id);
      return { card, x: Math.round(left + index * step), y: this.height - handHeight - (isUp ? raised : 0) };
    });
  }

  createCardNode(card: Card, faceUp: boolean): HTMLElement {
    const node = this.table.card(card.id);
    const painter = window.CardArt;
    const picture = faceUp ? painter?.face(card.rank, card.suit) : painter?.back('weave');
    showPicture(node, picture ?? '');
    node.classList.toggle('is-plain', !picture);
    node.classList.toggle('is-down', !faceUp);
    node.textContent = picture || !faceUp ? '' : card.rank + card.suit.charAt(0).toUpperCase();
    return node;
  }

  // ── The user's cards ──

  private ownCard(id: number | undefined): Card | undefined {
    return this.players[0]!.hand.find((card) => card.id === id);
  }

  private choose(card: Card): void {
    if (this.phase === 'passing') this.togglePass(card);
    else if (this.phase !== 'playing' || this.turnIndex !== 0) return;
    else if (!this.playOwn(card)) {
      this.setStatus(() => t('hearts.refused'));
      window.soundSys?.playDing();
    }
  }

  private stops(): Stop[] {
    const cards = this.ownPlaces().map(({ card, x, y }) => ({ key: String(card.id), x, y }));
    return this.selectedPassIds.length === 3 ? [...cards, { key: 'pass', x: 282, y: 200 }] : cards;
  }

  private pressKey(key: string): void {
    const card = this.ownCard(Number(key));
    if (key === 'pass') this.passCards();
    else if (card) this.choose(card);
  }

  // ── The score ──

  override showScoreDialog(handEnded: boolean): void {
    const isOver = handEnded && this.isOver;
    const row = (first: string, cells: readonly (string | number)[], tag = 'td') =>
      `<tr>${[first, ...cells].map((cell) => `<${tag}>${cell}</${tag}>`).join('')}</tr>`;
    const names = this.players.map((player) => this.playerName(player));
    const winners = this.winners().map((player) => this.playerName(player));
    if (isOver) this.say(this.players.indexOf(this.winners()[0]!), 'won');
    const message = `<table class="hearts-sheet">${row(t('hearts.hand'), names, 'th')}${this.sheet
      .map((gained, index) => row(String(index + 1), gained))
      .join('')}${row(
      t('hearts.total'),
      this.players.map(({ score }) => score),
    )}</table><p>${isOver ? t('hearts.over', winners.join(', ')) : t('hearts.until')}</p>`;
    const goOn = () => (isOver ? this.startNewGame() : this.startHand());
    const text = t(isOver ? 'deskGame.new' : 'hearts.next');
    const dialog = winManager.openDialog({
      title: t('hearts.scoreTitle'),
      icon: 'hearts',
      message,
      parent: winId,
      ...(handEnded && { buttons: [{ text, isDefault: true, isCancel: true, onClick: goOn }] }),
    });
    if (this.night) {
      const { element } = dialog;
      const lowest = measureScreen().ground - element.offsetHeight;
      const below = (winManager.windows.get(winId)?.element.offsetTop ?? 0) + frame.height - 20 + skyHeight;
      element.style.top = `${Math.max(0, Math.min(lowest, below))}px`;
    }
    if (isOver && this.winners().some(({ isHuman }) => isHuman)) window.soundSys?.playSolitaireWin();
  }
}

export const appHearts = new AppHearts();
window.appHearts = appHearts;

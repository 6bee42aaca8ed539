import './solitaire.css';
import './texts.ts';
import { backDesigns } from '#kits/cards/backs.ts';
import { CardArt, H } from '#kits/cards/card-art.ts';
import { BegunGame } from '#kits/games/desktop/begun-game.ts';
import { isAttended } from '#kits/games/desktop/game-window.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { make } from '#shell/controls/make.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { DeskGameMenus } from '../kit/desk-game.ts';
import { openDeckDialog, openOptionsDialog } from './dialogs.ts';
import { laySign } from './last-sign.ts';
import { readRecord, recordOf, scorings } from './record.ts';
import { ranks, type Scoring } from './rules.ts';
import { SolitaireTable } from './table.ts';
import { type Leaving, playVictory } from './victory.ts';

const winId = 'app_solitaire';
const storageKey = 'orvane_solitaire_options';

export class AppSolitaire extends SolitaireTable {
  private timer: (() => void) | undefined;
  private victory: Lifetime | undefined;
  private lastSound = 0;
  private readonly begun = new BegunGame({
    key: 'orvane_solitaire_game',
    window: winId,
    record: () => (this.started && !this.isWon ? recordOf(this) : undefined),
    lay: (stored) => this.lay(stored),
    goOn: () => this.takeUp(),
    isLong: () => this.time >= 60,
  });
  private readonly menus = new DeskGameMenus({
    id: 'solitaire',
    about: { title: 'sol.aboutTitle', text: 'sol.aboutText' },
    commands: {
      deal: () => this.begun.giveUp(() => this.startNewGame()),
      undo: () => this.undo(),
      deck: () => this.deckDialog(),
      options: () => this.optionsDialog(),
    },
  });

  constructor() {
    super();
    const kept = readStored(storageKey, { ...this.options, drawCount: 1, deck: this.deck });
    this.options = layOver(this.options, kept);
    if (!scorings.includes(this.options.scoring)) this.options.scoring = 'standard';
    this.drawCount = kept.drawCount === 3 ? 3 : 1;
    if (backDesigns.includes(kept.deck)) this.deck = kept.deck;
  }

  // ── The window ──

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: winId,
      title: t('sol.title'),
      icon: 'solitaire',
      width: 593,
      height: 460,
      minWidth: 560,
      minHeight: 380,
    });
    if (!opened.body.firstChild) this.build(opened);
    return opened;
  }

  private build(opened: WindowRecord): void {
    const { body, life } = opened;
    const element = this.createTable(life);
    const canvas = make('canvas');
    canvas.id = 'sol-canvas';
    element.append(canvas);
    const panes = ['sol-score-lbl', 'sol-time-lbl'].map((id) => {
      const pane = make('div', 'status-pane');
      pane.id = id;
      return pane;
    });
    const menus = this.menus.bar(() => this.menuItems(), life);
    body.append(make('div', 'solitaire', menus, element, make('div', 'status-bar solitaire-status-bar', ...panes)));
    life.onEnd(() => {
      this.stopTimer();
      this.stopVictory();
    });
    this.fit();
    this.begun.open(opened);
    showInLanguage(life, () => {
      winManager.setTitle(winId, t('sol.title'));
      this.render();
    });
    element.focus();
  }

  private menuItems(): MenuItem[] {
    const { menus } = this;
    return [
      menus.item('sol.deal', 'deal', { shortcut: 'F2' }),
      { separator: true },
      menus.item('menu.undo', 'undo', { shortcut: 'Ctrl+Z', disabled: !this.undoState || this.isWon }),
      menus.item('sol.deck', 'deck'),
      menus.item('sol.options', 'options', { shortcut: 'F5' }),
    ];
  }

  command(cmd: string): void {
    this.menus.run(cmd);
  }

  // ── The game goes on ──

  override startNewGame(): void {
    this.stopTimer();
    this.stopVictory();
    super.startNewGame();
  }

  private lay(stored: unknown): void {
    const found = readRecord(stored);
    Object.assign(this, found?.game, { started: found !== undefined, isWon: false });
    Object.assign(this.options, found?.options);
  }

  /** Whoever closes the window in the middle finds the cards as they lay. */
  private takeUp(): void {
    if (!this.started || this.isWon) {
      this.startNewGame();
      return;
    }
    this.stopTimer();
    this.stopVictory();
    this.started = false;
    this.startTimer();
    this.render();
  }

  override startTimer(): void {
    if (this.started) return;
    super.startTimer();
    // Time stands still while the user is elsewhere.
    this.timer = this.life.every(1000, () => isAttended(winId) && this.tick());
  }

  private stopTimer(): void {
    this.timer?.();
    this.timer = undefined;
  }

  protected override sound(name: 'flip' | 'place'): void {
    const now = performance.now();
    if (now - this.lastSound < 50) return; // Cards that go home together sound as one.
    this.lastSound = now;
    if (name === 'flip') window.soundSys?.playCardFlip();
    else window.soundSys?.playCardPlace();
  }

  // ── Status bar ──

  override updateStatus(): void {
    const body = winManager.windows.get(winId)?.body;
    const bar = body?.querySelector<HTMLElement>('.solitaire-status-bar');
    if (!bar) return;
    const { scoring, timed, status } = this.options;
    bar.hidden = !status;
    const money = this.score < 0 ? `-$${-this.score}` : `$${this.score}`;
    const score = { none: '', vegas: t('sol.score', money), standard: t('sol.score', this.score) };
    bar.querySelector('#sol-score-lbl')!.textContent = score[scoring];
    bar.querySelector('#sol-time-lbl')!.textContent = timed ? t('sol.time', this.time) : '';
  }

  // ── The end ──

  protected override celebrate(): void {
    this.stopTimer();
    window.soundSys?.playSolitaireWin();
    void this.startVictory(this.life.child());
  }

  private async startVictory(victory: Lifetime): Promise<void> {
    this.victory = victory;
    const pictures = this.foundations.map((pile) =>
      pile.map(({ rank, suit }) => Object.assign(new Image(), { src: CardArt.face(rank, suit) })),
    );
    await Promise.all(pictures.flat().map((picture) => picture.decode()));
    const leaving = [...ranks.keys()].reverse().flatMap((depth) =>
      pictures.map((pile, index): Leaving => {
        return { picture: pile[depth]!, below: pile[depth - 1], x: this.layout.x(3 + index), y: this.layout.topY };
      }),
    );
    const { element } = this.table;
    const canvas = element.querySelector('canvas');
    if (victory.ended || !canvas) return;
    Object.assign(canvas, { width: element.clientWidth, height: element.clientHeight });
    canvas.style.display = 'block';
    const context = canvas.getContext('2d')!;
    const last = this.undoState?.foundations.findIndex((pile) => pile.length < 13) ?? 0;
    const sign = { suit: this.foundations[last]![0]!.suit, top: this.layout.topY + H };
    playVictory(context, leaving, this.random, victory, () =>
      laySign(context, leaving, sign, victory, () => this.endVictory()),
    );
  }

  stopVictory(): void {
    this.victory?.end();
    this.victory = undefined;
    const canvas = this.table.element.querySelector('canvas');
    if (!canvas) return;
    canvas.style.display = 'none';
    canvas.getContext('2d')?.clearRect(0, 0, canvas.width, canvas.height);
  }

  protected override get isCelebrating(): boolean {
    return this.victory !== undefined;
  }

  /** The last card has gone, or the player has seen enough. */
  protected override endVictory(): void {
    this.stopVictory();
    const buttons = [
      { text: t('btn.yes'), isDefault: true, onClick: () => this.startNewGame() },
      { text: t('btn.no'), isCancel: true },
    ];
    winManager.openDialog({
      title: t('sol.title'),
      icon: 'solitaire',
      message: t('sol.again'),
      buttons,
      parent: winId,
    });
  }

  // ── Choices ──

  deckDialog(): void {
    openDeckDialog(this);
  }

  optionsDialog(): void {
    openOptionsDialog(this);
  }

  chooseDeck(design: string): void {
    this.deck = design;
    this.keep();
    this.render();
  }

  /** Another way of drawing or counting begins with a new deal; whoever would rather play on keeps the old one. */
  chooseOptions({ drawCount, ...options }: { scoring: Scoring; timed: boolean; status: boolean; drawCount: 1 | 3 }) {
    const isOtherGame = drawCount !== this.drawCount || options.scoring !== this.options.scoring;
    const choose = () => {
      this.options = options;
      this.drawCount = drawCount;
      this.keep();
      if (isOtherGame) this.startNewGame();
      else this.render();
    };
    if (isOtherGame) this.begun.giveUp(choose);
    else choose();
  }

  private keep(): void {
    writeStored(storageKey, { ...this.options, drawCount: this.drawCount, deck: this.deck });
  }
}

export const appSolitaire = new AppSolitaire();
window.appSolitaire = appSolitaire;

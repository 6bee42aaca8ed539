/*
 * Holds the state of a defragmentation and moves it along by timer. The window lays out the
 * clusters and calls start; each tick then asks nextMove for one move, which step shows in timed
 * stages through `clusters`, until no move is left and finish ends the run. `busy` keeps moves
 * from overlapping and `isPaused` holds back new ones. Drawing goes through `view`, which may be
 * missing, so the state does not depend on a window being there.
 */
import { yesOrNo } from '#shell/dialogs.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import {
  clusterCount,
  colours,
  columns,
  countFragments,
  firstMovable,
  type Kind,
  newLayout,
  nextMove,
} from './clusters.ts';
import './texts.ts';

/**
 * The window module sizes its canvas with the same 8 and 9 as plain numbers, so the two places
 * must change together.
 */
const cellWidth = 8;
const cellHeight = 9;
const progressBlocks = 40;
/**
 * Ticks that fall into a move are skipped. A move takes two waits of 90 ms, and the next one
 * starts at the first tick after that.
 */
const stepTime = 40;
const moveTime = 90; // How long one sees a cluster being read, and then written.

/** What the window of a run shows; there while it is open. */
interface DefragView {
  context: CanvasRenderingContext2D;
  percentage: HTMLElement;
  bar: HTMLElement;
  status: HTMLElement;
  /** After the details were shown or hidden, and after a pause. */
  arrange(): void;
}

/** Puts the clusters of a disk in order, one move after the other. */
export class AppDefrag {
  readonly winId = 'app_defrag';
  clusters: Kind[] = [];
  /**
   * At least 1, because countProgress divides by it.
   */
  initialFrags = 1;
  isRunning = false;
  isPaused = false;
  /** A move is being shown. */
  busy = false;
  progress = 0;
  /**
   * During a run each cluster behind this one is free, and those from firstMovable up to writeIdx
   * are in order. The run ends when the two positions meet.
   */
  readIdx = clusterCount - 1;
  writeIdx = firstMovable;
  details = false;
  drive = 'C:';
  win: WindowRecord | undefined;
  view: DefragView | undefined;
  /**
   * Does nothing until a timer exists, so stop and start may call it at any time.
   */
  private stopTimer = () => {};
  /**
   * Kept apart from the status line, so that the text is still there after a pause has covered it.
   */
  private message = '';

  async open(): Promise<void> {
    (await import('./window.ts')).openDefragmenter(this);
  }

  initClusters(): void {
    this.clusters = newLayout(Math.random);
    this.initialFrags = Math.max(1, countFragments(this.clusters));
  }

  /**
   * Needs a layout from initClusters. An earlier timer is stopped first, or two of them would
   * drive the same run.
   */
  start(): void {
    this.stopTimer();
    Object.assign(this, {
      isRunning: true,
      isPaused: false,
      busy: false,
      readIdx: clusterCount - 1,
      writeIdx: firstMovable,
      progress: 0,
    });
    this.message = t('defrag.reading');
    const tick = () => {
      if (!this.isPaused && !this.busy) this.step();
    };
    // Tied to the life of the window; without a window no timer is set and nothing moves.
    this.stopTimer = this.win?.life.every(stepTime, tick) ?? (() => {});
    this.view?.arrange();
    this.updateProgressUI();
  }

  stop(): void {
    this.stopTimer();
    // Clearing `busy` also calls off a move that is half shown: its waiting callbacks check the
    // flag and return.
    this.isRunning = this.busy = false;
  }

  /** One move: the data is read, appears in its new place, and both settle a moment later. */
  step(): void {
    const move = nextMove(this.clusters, this.readIdx, this.writeIdx);
    if (!move) {
      this.finish();
      return;
    }
    const { from, to } = move;
    // Read before the cell is marked as 'read', which overwrites its kind.
    const isFragment = this.clusters[from] === 'frag';
    this.busy = true;
    this.message = t('defrag.moving', from, to);
    this.updateCell(from, 'read');
    if (Math.random() < 0.35) window.soundSys?.playDefragTick?.();
    const life = this.win?.life;
    // A pause does not interrupt this: only the tick looks at `isPaused`, so a move under way
    // still settles.
    life?.after(moveTime, () => {
      if (!this.busy) return;
      this.updateCell(to, 'write');
      life.after(moveTime, () => {
        if (!this.busy) return;
        if (from !== to) this.updateCell(from, 'free');
        this.updateCell(to, 'used');
        this.writeIdx = to + 1;
        // A fragment that stays in place uses up nothing at the end of the disk, so the read
        // position moves only when data really came from there.
        if (from !== to) this.readIdx = from - 1;
        this.busy = false;
        if (isFragment) this.countProgress();
        this.updateProgressUI();
      });
    });
  }

  private countProgress(): void {
    const left = countFragments(this.clusters);
    // With 200 fragments at first and 50 left this gives 75. It stops at 99 because whole files
    // may still have to move after the last fragment; finish alone sets 100.
    this.progress = Math.min(99, Math.floor(((this.initialFrags - left) / this.initialFrags) * 100));
  }

  finish(): void {
    this.stop();
    this.progress = 100;
    this.clusters.forEach((kind, index) => {
      if (kind === 'frag') this.updateCell(index, 'used');
    });
    this.message = '';
    this.view?.arrange();
    this.updateProgressUI();
    window.soundSys?.playInformation?.();
    winManager.openDialog({
      title: t('defrag.selectTitle'),
      icon: 'defrag',
      message: t('defrag.doneMsg'),
      parent: this.winId,
      buttons: yesOrNo(() => winManager.closeWindow(this.winId)),
    });
  }

  /** The run waits while the user thinks it over. */
  confirmStop(): void {
    const wasPaused = this.isPaused;
    this.isPaused = true;
    this.updateProgressUI();
    // The window is closed before `next` runs, so that open() builds a new one with the choice of
    // drives instead of finding the old one.
    const leave = (next: () => void) => () => {
      this.stop();
      winManager.closeWindow(this.winId);
      next();
    };
    winManager.openDialog({
      title: t('defrag.selectTitle'),
      icon: 'question',
      message: t('defrag.confirmStop'),
      width: 340,
      parent: this.winId,
      buttons: [
        {
          text: t('defrag.resume'),
          isDefault: true,
          isCancel: true,
          onClick: () => {
            // Goes back to the state before the question, so a run that was already paused stays
            // paused.
            this.isPaused = wasPaused;
            this.updateProgressUI();
          },
        },
        { text: t('defrag.selectDrive'), onClick: leave(() => void this.open()) },
        { text: t('defrag.exit'), onClick: leave(() => {}) },
      ],
    });
  }

  togglePause(): void {
    this.isPaused = !this.isPaused;
    this.view?.arrange();
    this.updateProgressUI();
  }

  toggleDetails(): void {
    this.details = !this.details;
    this.view?.arrange();
    // Cells that changed while the map was hidden were not drawn, so the whole map is painted when
    // it appears.
    this.drawMap();
    this.updateProgressUI();
  }

  updateCell(index: number, kind: Kind): void {
    this.clusters[index] = kind;
    if (this.details) this.drawCell(index);
  }

  drawMap(): void {
    const context = this.view?.context;
    if (!context || !this.details) return;
    context.fillStyle = '#ffffff';
    context.fillRect(0, 0, context.canvas.width, context.canvas.height);
    this.clusters.forEach((_, index) => {
      this.drawCell(index);
    });
  }

  drawCell(index: number): void {
    const context = this.view?.context;
    if (!context) return;
    const kind = this.clusters[index] ?? 'free';
    // Clusters run row by row: index 59 with 58 columns is column 1 of row 1, at x 8 and y 9.
    const [x, y] = [(index % columns) * cellWidth, Math.floor(index / columns) * cellHeight];
    const fill = (colour: string, left: number, top: number, width: number, height: number) => {
      context.fillStyle = colour;
      context.fillRect(x + left, y + top, width, height);
    };
    fill('#ffffff', 0, 0, cellWidth, cellHeight);
    fill(colours[kind] ?? '#ffffff', 1, 1, cellWidth - 2, cellHeight - 2);
    const shadow = kind === 'free' ? '#c0c0c0' : '#000000';
    fill(shadow, cellWidth - 1, 0, 1, cellHeight);
    fill(shadow, 0, cellHeight - 1, cellWidth, 1);
    // A free cell keeps its grey edge but gets no light one, so it looks flat beside the raised
    // blocks.
    if (kind === 'free') return;
    const light = 'rgba(255,255,255,0.55)';
    fill(light, 1, 1, cellWidth - 2, 1);
    fill(light, 1, 1, 1, cellHeight - 2);
  }

  updateProgressUI(): void {
    if (!this.view) return;
    const { percentage, bar, status } = this.view;
    const done = Math.max(0, this.progress);
    percentage.textContent = t('defrag.completed', done);
    // Rounded down to whole blocks of 2.5%: both 50 and 51 percent show 20 blocks, a width of 50%.
    bar.style.width = `${Math.floor((done / 100) * progressBlocks) * (100 / progressBlocks)}%`;
    status.textContent = this.isPaused ? t('defrag.paused') : this.message;
  }
}

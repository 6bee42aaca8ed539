import './wastrel2.css';
import { Lifetime } from '../../lib/lifetime.ts';
import type { WastrelAudio } from './audio.ts';
import type { WastrelCharacter } from './rules/character.ts';
import type { WastrelCombat } from './rules/combat.ts';
import type { Container, WastrelTemple } from './rules/temple.ts';
import type { WastrelEngine } from './view/engine.ts';

type Modal = 'inv' | 'cha' | 'wristpad' | 'targex' | 'dialog' | 'timer' | 'victory' | 'gameover';

export class WastrelUI {
  gameStarted = false;
  isPaused = false;
  activeModal: Modal | null = null;
  timerCountdown = 0;
  timerInterval: number | null = null;
  logs: string[] = [];
  onExit: (() => void) | undefined;
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly combat: WastrelCombat;
  readonly audio: WastrelAudio;
  readonly engine: WastrelEngine;
  readonly container: HTMLElement;
  private readonly life = new Lifetime();

  constructor(
    char: WastrelCharacter,
    temple: WastrelTemple,
    combat: WastrelCombat,
    audio: WastrelAudio,
    engine: WastrelEngine,
    container: HTMLElement,
  ) {
    this.char = char;
    this.temple = temple;
    this.combat = combat;
    this.audio = audio;
    this.engine = engine;
    this.container = container;
    this.buildUI();
    this.updateHUD();
    this.openMainMenu();
  }

  destroy(): void {
    this.life.end();
    this.container.replaceChildren();
    this.container.classList.remove('wastrel2');
  }

  buildUI(): void {
    this.container.classList.add('wastrel2');
    this.container.innerHTML = `
      <div class="wa-wrapper" tabindex="-1">
        <div class="wa-view"></div>
        <div class="wa-log"><div id="wa-log-content"></div></div>
        <div id="wa-menu-overlay"></div>
      </div>`;
    this.container.querySelector('.wa-view')!.append(this.engine.canvas);
  }

  log(message: string): void {
    this.logs = [...this.logs, `[${new Date().toLocaleTimeString('ru-RU', { hour12: false })}] ${message}`].slice(-50);
    const body = this.container.querySelector('#wa-log-content');
    if (!body) return;
    body.replaceChildren(
      ...this.logs.map((line) =>
        Object.assign(document.createElement('div'), { className: 'wa-log-line', textContent: line }),
      ),
    );
    body.scrollTop = body.scrollHeight;
  }

  lootContainer(container: Container): void {
    if (container.looted) {
      this.log(`${container.name} пуст.`);
      return;
    }
    container.looted = true;
    this.audio.playUI('open');
    for (const { id, name, count = 1 } of container.items) {
      this.char.addItem(id, count);
      this.log(`Вы обыскали ${container.name} и нашли: ${name} (${count} шт.)!`);
      this.engine.addFloatingText(`+${name}`, container.x, container.y, '#ffff44');
    }
    this.char.addXp(15, (message) => this.log(message));
  }

  togglePause(): void {
    if (!this.gameStarted) return;
    this.isPaused = !this.isPaused;
    const overlay = this.container.querySelector<HTMLElement>('#wa-menu-overlay');
    if (!overlay) return;
    if (this.isPaused) this.openPauseMenu();
    else {
      overlay.hidden = true;
      overlay.replaceChildren();
      this.container.querySelector<HTMLElement>('.wa-wrapper')?.focus();
    }
    this.audio.playUI('click');
  }

  openMainMenu(): void {}
  openPauseMenu(): void {}
  updateHUD(): void {}
  openVossleyDialogue(): void {}
  onPlayerDeath(): void {}
  onRightClick(): void {}
  onWorldClick(x: number, y: number): void {
    this.combat.handleCombatTileClick(x, y);
  }
}

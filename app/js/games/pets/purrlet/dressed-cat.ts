import { winManager } from '#shell/windows.ts';
import { Cat } from './cat.ts';
import { type Coat, getCoats } from './coats.ts';

/** The cat in its coats. One of them comes to light only when somebody types a word into the basket. */
export abstract class DressedCat extends Cat {
  enabled = false;
  readonly basketWinId = 'app_purrlet';
  /** The cat in the basket pricks up its ears until then. */
  basketPerkUntil = 0;
  readonly secretWord = 'pembo';
  secretPos = 0;

  abstract start(): void;
  abstract wake(): void;
  abstract saveSettings(): void;
  abstract syncActorElement(): void;

  getCoats = getCoats;

  getVisibleCoatIds(): string[] {
    return Object.values(getCoats())
      .filter(({ secret }) => !secret || this.settings.pemboUnlocked)
      .map(({ id }) => id);
  }

  private coatOf(id: string): Coat | undefined {
    const coats = getCoats();
    return Object.hasOwn(coats, id) ? coats[id] : undefined;
  }

  getCurrentCoat(): Coat {
    return this.coatOf(this.settings.coat) ?? this.coatOf('white')!;
  }

  setCoat(id: string): boolean {
    const coat = this.coatOf(id);
    if (!coat) return false;
    const worn = this.getCurrentCoat();
    if (coat !== worn && !worn.secret) this.settings.prevCoat = worn.id;
    this.settings.coat = id;
    if (coat.secret && this.enabled) this.spawnSparkles(this.x, this.y);
    this.saveSettings();
    this.syncActorElement();
    this.wake();
    return true;
  }

  /** Puts the hidden coat on, or takes it off again. */
  togglePembo(): void {
    if (this.getCurrentCoat().secret) {
      const before = this.coatOf(this.settings.prevCoat);
      this.setCoat(before && !before.secret ? before.id : 'white');
      return;
    }
    this.settings.pemboUnlocked = true;
    this.start();
    this.setCoat('pembo');
    this.playSound('meow');
  }

  /** The letter on the key, whichever alphabet is in use. */
  secretKeyLetter({ code, key }: KeyboardEvent): string {
    return (/^Key([A-Z])$/.exec(code)?.[1] ?? (/^[a-z]$/i.test(key) ? key : '')).toLowerCase();
  }

  /** There is a word that the cat knows. */
  onSecretKey(event: KeyboardEvent): void {
    if (winManager.activeWindowId !== this.basketWinId) {
      this.secretPos = 0;
      return;
    }
    const letter = this.secretKeyLetter(event);
    if (event.ctrlKey || event.altKey || event.metaKey || event.repeat || !letter) return;
    const { secretWord } = this;
    if (letter === secretWord[this.secretPos]) this.secretPos++;
    else this.secretPos = letter === secretWord[0] ? 1 : 0;
    if (this.secretPos > 0) this.basketPerkUntil = this.now() + 280;
    if (this.secretPos < secretWord.length) return;
    this.secretPos = 0;
    this.basketPerkUntil = 0;
    this.togglePembo();
  }
}

import type { SelectionPlaces } from './places.ts';

export interface Version {
  markup: string;
  selection: SelectionPlaces | undefined;
}

const mostVersions = 200;
const pauseInTyping = 1000;

/** Every version of a page that one can go back to. Letters typed without a pause are one step. */
export class PageHistory {
  private past: Version[] = [];
  private future: Version[] = [];
  private now: Version;
  private typedAt = Number.NEGATIVE_INFINITY;

  constructor(start: Version) {
    this.now = start;
  }

  get canUndo(): boolean {
    return this.past.length > 0;
  }
  get canRedo(): boolean {
    return this.future.length > 0;
  }

  /** Notes what the page looks like after a change. `moment` is given while the user types. */
  note(version: Version, moment?: number): void {
    if (version.markup === this.now.markup) return;
    const goesOn = moment !== undefined && moment - this.typedAt < pauseInTyping;
    if (!goesOn) this.past.push(this.now);
    if (this.past.length > mostVersions) this.past.shift();
    this.typedAt = moment ?? Number.NEGATIVE_INFINITY;
    this.future = [];
    this.now = version;
  }

  undo(): Version | undefined {
    return this.step(this.past, this.future);
  }
  redo(): Version | undefined {
    return this.step(this.future, this.past);
  }

  private step(from: Version[], to: Version[]): Version | undefined {
    const version = from.pop();
    if (!version) return undefined;
    to.push(this.now);
    this.now = version;
    this.typedAt = Number.NEGATIVE_INFINITY;
    return version;
  }
}

import type { Panels } from '#kits/games/panels.ts';
import type { Line, Words } from '#kits/games/words.ts';

export interface Modal {
  text: string;
  buttons: readonly (readonly [id: string, label: string])[];
  spinner?: boolean;
  /** Which button Enter lights at first. */
  enter?: number;
  on?(id: string): void;
}

/** What is asked or told over everything else, one at a time. */
export class Questions implements Pick<Panels, 'message' | 'question'> {
  private modal: Modal | null = null;
  private readonly words: Words;

  constructor(words: Words) {
    this.words = words;
  }

  get now(): Modal | null {
    return this.modal;
  }
  ask(modal: Modal): void {
    this.modal = modal;
  }
  answer(id: string): void {
    const { modal } = this;
    this.modal = null;
    modal?.on?.(id);
  }
  /** What Escape says is what stands last. */
  refuse(): void {
    this.answer(this.modal?.buttons.at(-1)?.[0] ?? '');
  }
  close(): void {
    this.modal = null;
  }

  // For what is told or asked from outside.

  async message(line: Line): Promise<void> {
    await this.wait(line, [['ok', 'ОК']]);
  }
  async question(line: Line, { enter = 0 }: { enter?: number } = {}): Promise<boolean> {
    const buttons = [
      ['yes', 'Да'],
      ['no', 'Нет'],
    ] as const;
    return (await this.wait(line, buttons, enter)) === 'yes';
  }
  private wait(line: Line, buttons: Modal['buttons'], enter = 0): Promise<string> {
    return new Promise((on) => this.ask({ text: this.words.say(line), buttons, enter, on }));
  }
}

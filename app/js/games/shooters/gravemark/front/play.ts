import type { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import type { Command } from '../rules/records.ts';
import type { Action, Options } from './options.ts';

/** Radians that a key turns in one tic. */
export const KEY_TURN = 0.075;
const PAD_TURN = 0.09;

const digits = ['Digit1', 'Digit2', 'Digit3', 'Digit4', 'Digit5', 'Digit6', 'Digit7'];

/** Makes what the player does into the commands of a tic. */
export class Controls {
  /** The turn that the mouse has made since the last tic: it is shown at once. */
  turn = 0;
  look = 0;
  private slot: number | undefined;
  private readonly input: Input<Action>;
  private readonly view: Look<Action>;

  constructor(input: Input<Action>) {
    this.input = input;
    this.view = new Look(input);
  }

  /** Before each frame. */
  readMouse(seconds: number, options: Options): void {
    this.view.follow(seconds, options);
    const { right, up } = this.view.take();
    this.turn -= right;
    if (options.freelook) this.look += up;
  }

  /** Answers whether a key chose a weapon. */
  pressDigit(code: string): boolean {
    const at = digits.indexOf(code);
    if (at >= 0) this.slot = at + 1;
    return at >= 0;
  }

  command({ run }: Options): Command {
    const { input } = this;
    const keyTurn = input.axis('turnRight', 'turnLeft') * KEY_TURN;
    const next = input.take('next');
    const last = input.take('last');
    const command: Command = {
      forward: input.axis('back', 'forward'),
      side: input.axis('left', 'right'),
      run: run !== input.isDown('run'),
      turn: this.turn + keyTurn - (input.sticks[2] ?? 0) * PAD_TURN,
      look: this.look,
      fire: input.wants('fire'),
      use: input.wants('use'),
      slot: this.slot,
      cycle: next ? 1 : last ? -1 : undefined,
    };
    this.forget();
    return command;
  }

  forget(): void {
    this.turn = this.look = 0;
    this.slot = undefined;
  }
}

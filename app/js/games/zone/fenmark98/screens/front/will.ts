import type { Input } from '#kits/games/input.ts';
import type { Settings } from '#kits/games/saves.ts';
import type { Command, Hand } from '../../records.ts';
import { DT } from '../../rules/clock.ts';
import type { Game } from '../../rules/game.ts';
import type { Action } from './controls.ts';
import type { Options } from './options.ts';

const hands: readonly Exclude<Hand, 'none'>[] = ['knife', 'pistol', 'rifle', 'grenade'];

/** What the player wants: keys, mouse and gamepad as one command for each step. */
export class Will {
  /** The lamp on his forehead. */
  torch = false;
  private isCreeping = false;
  private turn = { x: 0, y: 0 };
  private readonly input: Input<Action>;
  private readonly options: Settings<Options>;

  constructor(input: Input<Action>, options: Settings<Options>) {
    this.input = input;
    this.options = options;
  }

  begin(game: Game): void {
    this.isCreeping = false;
    this.torch = game.daylight() < 0.3;
  }

  look(game: Game, seconds: number, zoom: number): void {
    const move = this.input.takeMove();
    const { mouse, invert } = this.options.values;
    const pace = (0.0008 + mouse * 0.00028) / zoom;
    this.turn.x -= move.x * pace;
    this.turn.y -= move.y * pace * (invert ? -1 : 1);
    const { isLocked, isLockDenied, pointer } = this.input;
    if (isLocked || !isLockDenied || game.dead) return;
    // A pointer that cannot be taken turns him while it lies away from the middle.
    const off = (place: number) => Math.sign(place - 0.5) * Math.max(0, Math.abs(place - 0.5) - 0.12);
    this.turn.x -= (off(pointer.x) * seconds * 7) / zoom;
    this.turn.y -= (off(pointer.y) * seconds * 4) / zoom;
  }

  /** Each press reaches exactly one step. */
  command(game: Game): Command {
    const { input, turn } = this;
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    if (input.take('creep')) this.isCreeping = !this.isCreeping;
    if (input.take('torch')) {
      this.torch = !this.torch;
      game.sound2d('click');
    }
    const slot = hands.find((hand) => input.take(hand)) ?? this.nextHand(game);
    const command: Command = {
      forward: Math.abs(ly) > 0.1 ? -ly : input.axis('back', 'forward'),
      side: Math.abs(lx) > 0.1 ? lx : input.axis('left', 'right'),
      turn: turn.x + input.axis('turnRight', 'turnLeft') * 2.2 * DT - rx * 0.045,
      tilt: turn.y - ry * 0.03,
      sprint: input.isDown('sprint'),
      crouch: input.isDown('crouch') || this.isCreeping,
      jump: input.wants('jump'),
      fire: input.wants('fire'),
      aim: input.isDown('aim'),
      torch: this.torch,
      ...(slot && { slot }),
    };
    for (const deed of ['use', 'reload', 'mode', 'bolt', 'detector', 'heal', 'holster'] as const)
      if (input.take(deed)) command[deed] = true;
    this.turn = { x: 0, y: 0 };
    return command;
  }

  private nextHand(game: Game): Hand | undefined {
    const way = Number(this.input.take('next')) - Number(this.input.take('previous'));
    if (!way) return undefined;
    const { slots, active } = game.player;
    const mine = hands.filter((hand) => (hand === 'grenade' ? game.hasItem('f1') : slots[hand] !== null));
    const next = mine[(mine.indexOf(active as 'knife') + way + mine.length) % mine.length];
    return next === active ? undefined : next;
  }
}

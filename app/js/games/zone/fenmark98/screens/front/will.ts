/*
 * Gathers keys, mouse and sticks into one Command for each step of the rules. Look feeds mouse
 * movement into the view as time passes, and command takes out what has gathered. Creeping and the
 * torch are switches that live here between steps, and begin sets both for a new game.
 */
import type { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import type { Settings } from '#kits/games/saves.ts';
import type { Command, Hand } from '../../records.ts';
import { hasItem } from '../../rules/bag.ts';
import { DT } from '../../rules/clock.ts';
import type { Game } from '../../rules/game.ts';
import type { Action } from './controls.ts';
import type { Options } from './options.ts';

/**
 * The order matters twice: it is the order of cycling, and the first pressed hand wins.
 */
const hands: readonly Exclude<Hand, 'none'>[] = ['knife', 'pistol', 'rifle', 'grenade'];

/** What the player wants: keys, mouse and gamepad as one command for each step. */
export class Will {
  /** The lamp on his forehead. */
  torch = false;
  private isCreeping = false;
  private readonly view: Look<Action>;
  private readonly input: Input<Action>;
  private readonly options: Settings<Options>;

  constructor(input: Input<Action>, options: Settings<Options>) {
    this.input = input;
    this.options = options;
    this.view = new Look(input);
  }

  begin(game: Game): void {
    this.isCreeping = false;
    // The lamp starts lit when the game begins in the dark.
    this.torch = game.daylight() < 0.3;
  }

  look(seconds: number, zoom: number): void {
    // The pace falls as the zoom grows: a zoom of 4 gives 0.25, so aiming through a scope stays
    // fine.
    this.view.follow(seconds, { ...this.options.values, pace: 1 / zoom });
  }

  /** Each press reaches exactly one step. */
  command(game: Game): Command {
    const { input } = this;
    const turn = this.view.take();
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    if (input.take('creep')) this.isCreeping = !this.isCreeping;
    if (input.take('torch')) {
      this.torch = !this.torch;
      game.sound2d('click');
    }
    // The search stops at the first pressed hand, and cycling is tried only if none was pressed.
    const slot = hands.find((hand) => input.take(hand)) ?? this.nextHand(game);
    // A stick pushed beyond 0.1 replaces the keys. Its vertical axis is negative when pushed up,
    // hence the minus. Turning adds all three sources, with left positive: keys are a rate and
    // need DT, while the stick factors are amounts for each step.
    const command: Command = {
      forward: Math.abs(ly) > 0.1 ? -ly : input.axis('back', 'forward'),
      side: Math.abs(lx) > 0.1 ? lx : input.axis('left', 'right'),
      turn: input.axis('turnRight', 'turnLeft') * 2.2 * DT - turn.right - rx * 0.045,
      tilt: turn.up - ry * 0.03,
      sprint: input.isDown('sprint'),
      crouch: input.isDown('crouch') || this.isCreeping,
      jump: input.wants('jump'),
      fire: input.wants('fire'),
      aim: input.isDown('aim'),
      torch: this.torch,
      ...(slot && { slot }),
    };
    // A deed that was not pressed stays absent from the command.
    for (const deed of ['use', 'reload', 'mode', 'bolt', 'detector', 'heal', 'holster'] as const)
      if (input.take(deed)) command[deed] = true;
    return command;
  }

  private nextHand(game: Game): Hand | undefined {
    // Both pressed together cancel out.
    const way = Number(this.input.take('next')) - Number(this.input.take('previous'));
    if (!way) return undefined;
    const { slots, active } = game.player;
    const mine = hands.filter((hand) => (hand === 'grenade' ? hasItem(game, 'f1') : slots[hand] !== null));
    // Adding the length keeps the index from going negative when stepping back from the first
    // hand. With four owned and the grenade active, (3 + 1 + 4) % 4 = 0 leads to the knife. With
    // nothing owned the index is NaN and the result undefined.
    const next = mine[(mine.indexOf(active as 'knife') + way + mine.length) % mine.length];
    return next === active ? undefined : next;
  }
}

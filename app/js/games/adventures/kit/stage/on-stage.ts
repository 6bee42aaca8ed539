import { Game } from './game.ts';
import type { Solved } from './trials.ts';
import { Walkthrough } from './walkthrough.ts';

/** Who speaks in his room and stands outside the picture, on the way through the whole tale. */
export function speakersOutside(solved: Solved): string[] {
  const outside = new Set<string>();
  const { say } = Game.prototype;
  Game.prototype.say = function (who, text, options) {
    const line = say.call(this, who, text, options);
    const speaker = this.actors[who ?? ''];
    const isHere = speaker?.room === this.roomId && this.mode === 'room' && !this.closeup;
    if (!isHere || !speaker || speaker.follow === this.player) return line;
    const before = this.camX;
    speaker.talkT = 1; // Also when one hurries through the scene.
    this.room?.update?.(this, 0);
    this.centerCam(true); // Where the picture comes to rest.
    speaker.talkT = 0;
    const x = speaker.x - this.camX;
    this.camX = before;
    if (!speaker.visible || x < 6 || x > this.look.w - 6) outside.add(`${this.roomId}: ${who}: ${text}`);
    return line;
  };
  try {
    new Walkthrough(solved).play(solved.steps);
  } finally {
    Game.prototype.say = say;
  }
  return [...outside];
}

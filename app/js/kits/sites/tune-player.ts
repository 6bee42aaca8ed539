import type { Song } from '#lib/music/notation.ts';
import { type Playing, playSong } from '#shell/music/sound-card.ts';

/** The synthesiser of a site: plays one tune at a time on an audio context of its own. */
export class TunePlayer {
  /** What is playing, under the name that the site has given it. */
  playingId: string | null = null;
  private context: AudioContext | undefined;
  private playing: Playing | undefined;

  /** The site's audio context, made when it is first needed; nothing where there is no sound. */
  audio(): AudioContext | undefined {
    try {
      this.context ??= new AudioContext();
      if (this.context.state === 'suspended') void this.context.resume();
      return this.context;
    } catch (error) {
      console.warn('This machine has no sound', error);
      return undefined;
    }
  }

  /** `onEnd` is called when the tune is over, not when it was stopped. Answers what the tune is played into. */
  play(id: string, song: Song, onEnd: () => void): AudioNode | undefined {
    this.stop();
    const context = this.audio();
    if (!context) return undefined;
    const output = context.createGain();
    output.connect(context.destination);
    this.playingId = id;
    this.playing = playSong(output, song, () => {
      this.stop();
      onEnd();
    });
    return output;
  }

  stop(): void {
    this.playing?.stop();
    this.playing = undefined;
    this.playingId = null;
  }
}

import type { Song } from './notation.ts';
import { type NextSong, Performance } from './performance.ts';

export interface Playing {
  stop(): void;
}

const chunk = 0.25;
const ahead = 2.2; // A page in the background is called only once a second.
/** A wave that is cut off, or begins in its middle, would click. */
const fade = 0.01;

/** Lets the machine's sound card play a tune. `onEnd` is called when it is over, not when it was stopped. */
export function playSong(output: AudioNode, song: Song, onEnd?: () => void, next?: NextSong, from = 0): Playing {
  const { context } = output;
  const performance = new Performance(song, context.sampleRate, next, from);
  const card = context.createGain();
  card.connect(output);
  const frames = Math.round(chunk * context.sampleRate);
  let at = context.currentTime + 0.08;
  let last: AudioBufferSourceNode | undefined;
  if (from > 0) card.gain.setValueAtTime(0, at).linearRampToValueAtTime(1, at + fade);

  const layOut = (most = 2) => {
    // Few pieces a call, so that the page is never held up for long.
    for (let count = 0; count < most && at < context.currentTime + ahead; count++) {
      if (performance.ended) {
        if (context.currentTime < at) return;
        stop();
        onEnd?.();
        return;
      }
      const buffer = context.createBuffer(2, frames, context.sampleRate);
      performance.render(buffer.getChannelData(0), buffer.getChannelData(1));
      const source = context.createBufferSource();
      source.buffer = buffer;
      source.connect(card);
      at = Math.max(at, context.currentTime + 0.02);
      source.start(at);
      last = source;
      at += frames / context.sampleRate;
    }
  };
  const timer = setInterval(() => layOut(document.hidden ? 8 : 2), 100);
  const stop = () => {
    clearInterval(timer);
    if (context.state !== 'running') {
      card.disconnect(); // What stands still cannot die away.
      return;
    }
    card.gain.cancelScheduledValues(0).setTargetAtTime(0, context.currentTime, fade / 2);
    last?.addEventListener('ended', () => card.disconnect());
  };
  layOut(1);
  return { stop };
}

/*
 * Decodes recordings, prepares their peaks for drawing, and plays them in step with the animation.
 * The running sound leaves its stop function in the shared state, through which a new one ends it
 * first. While it plays, the audio clock sets the scene's current frame.
 */
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { error } from '../ui/messages.ts';

export interface SuiteSound {
  name: string;
  seconds: number;
  buffer: AudioBuffer;
  /** The loudest sample (0 to 1) of each hundredth of a second. */
  peaks: Float32Array;
}

/**
 * Looks at the first channel only. At 44100 samples a second each slot covers 441, and the last
 * may cover fewer.
 */
function peaksOf(buffer: AudioBuffer): Float32Array {
  const samples = buffer.getChannelData(0);
  const each = Math.max(1, Math.floor(buffer.sampleRate / 100));
  const peaks = new Float32Array(Math.ceil(samples.length / each));
  samples.forEach((sample, at) => {
    const slot = Math.floor(at / each);
    peaks[slot] = Math.max(peaks[slot]!, Math.abs(sample));
  });
  return peaks;
}

/** Null, and a message, when the file is no recording. */
export async function readSound(ctx: Ctx, path: string): Promise<SuiteSound | null> {
  const { dir, name } = MW204.FileOps!.splitFile(path);
  const content = MW204.FileOps!.readVFS(dir, name)?.content;
  try {
    // Thrown into the catch below, so that a missing file and an undecodable one give the same
    // message.
    if (typeof content !== 'string' || !content.startsWith('data:')) throw new Error('no recording');
    const bytes = await (await fetch(content)).arrayBuffer();
    const buffer = await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(bytes);
    return { name, seconds: buffer.duration, buffer, peaks: peaksOf(buffer) };
  } catch {
    error(ctx, `Can't read sound file: ${name}`);
    return null;
  }
}

export const stopSound = (ctx: Ctx): void => ctx.G.playing?.stop();

/** Plays from the current frame, and the animation along with it. */
export function playSound(ctx: Ctx, { buffer, seconds }: SuiteSound): void {
  stopSound(ctx);
  const { scene } = ctx;
  // Frame 1 is second 0: at 25 frames a second, frame 51 starts at 2 seconds.
  const first = (scene.cfra - 1) / scene.r.frs_sec;
  // Behind the end nothing starts, though the former sound has already stopped.
  if (first >= seconds) return;
  const audio = new AudioContext();
  const source = new AudioBufferSourceNode(audio, { buffer });
  source.connect(audio.destination);
  source.start(0, first);
  const begun = audio.currentTime;
  const endFrames = ctx.life.frames(() => {
    // Counted from the audio clock, so slow drawing skips frames instead of falling behind the
    // sound.
    const frame = 1 + Math.floor((first + audio.currentTime - begun) * scene.r.frs_sec);
    if (frame === scene.cfra) return;
    scene.cfra = frame;
    MW204.Anim?.frameChanged(ctx);
    ctx.redrawAll();
  });
  const playing = {
    stop() {
      // Cleared first, so that the end of the sound cannot call this a second time.
      source.onended = null;
      endFrames();
      audio.close();
      // A later sound may have taken the place, and its entry must stay.
      if (ctx.G.playing === playing) ctx.G.playing = null;
    },
  };
  source.onended = () => playing.stop();
  ctx.G.playing = playing;
}

/**
 * Recorded movements. A frame is a row of numbers; three signs hold one of them, from −8 to 8 with a step of a tenth of
 * a millimetre.
 */
export interface MotionTake {
  /** Numbers of a frame. */
  channels: number;
  /** One after the other in time. */
  segs: readonly MotionPart[];
}
export interface MotionPart {
  t0: number;
  t1: number;
  data: string;
}

/** All takes by their names; films add theirs. */
export const ZevvoMotion: Record<string, MotionTake> = {};

const signs = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';
const steps = 62 ** 3 - 1;
const reach = 8;

/** Frames at even distances as the text of a part. */
export function packMotion(frames: readonly (readonly number[])[]): string {
  return frames
    .flat()
    .map((value) => {
      const whole = Math.round(((Math.max(-reach, Math.min(reach, value)) + reach) / (2 * reach)) * steps);
      return `${signs[Math.floor(whole / 3844)]}${signs[Math.floor(whole / 62) % 62]}${signs[whole % 62]}`;
    })
    .join('');
}

const readNumber = (data: string, at: number): number => {
  const [a, b, c] = [0, 1, 2].map((sign) => signs.indexOf(data[at * 3 + sign]!)) as [number, number, number];
  return ((a * 3844 + b * 62 + c) / steps) * 2 * reach - reach;
};

/** The frame of a time, between the two recorded ones beside it; nothing outside the take. */
export function motionAt({ channels, segs }: MotionTake, time: number): number[] | undefined {
  const part = segs.find(({ t0, t1 }) => time >= t0 && time < t1);
  if (!part) return undefined;
  const last = part.data.length / 3 / channels - 1;
  const place = ((time - part.t0) / (part.t1 - part.t0)) * last;
  const before = Math.floor(place);
  const after = Math.min(last, before + 1);
  return Array.from({ length: channels }, (_, channel) => {
    const value = readNumber(part.data, before * channels + channel);
    return value + (readNumber(part.data, after * channels + channel) - value) * (place - before);
  });
}

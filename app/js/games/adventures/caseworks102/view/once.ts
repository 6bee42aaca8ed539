import { Buf } from '../../kit/paint/buffer.ts';

const kept = new Map<string, Buf>();

/** A picture of the frame's size that is painted when its name is first asked for. */
export function once(name: string, paint: (buf: Buf) => void): Buf {
  let picture = kept.get(name);
  if (!picture) {
    picture = new Buf(320, 200);
    paint(picture);
    kept.set(name, picture);
  }
  return picture;
}

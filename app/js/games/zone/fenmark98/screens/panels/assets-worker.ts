// Paints faces and icons beside the game, one after the other as they are asked for.
import * as faces from '../faces/faces.ts';
import * as icons from '../icons/icons.ts';

export type Wish = { look: string } | { id: string; px: number };

self.onmessage = ({ data: wish }: MessageEvent<Wish>) =>
  self.postMessage(
    'look' in wish ? faces.job(wish.look).step(Number.POSITIVE_INFINITY) : icons.render(wish.id, wish.px),
  );

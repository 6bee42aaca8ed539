/*
 * Gathers the exports of the animation modules into one `Anim` object and stores it on `MW204`
 * when loaded.
 */
import { MW204 } from '../mw204.ts';
import { channels, obChannelValue } from './channels.ts';
import * as curves from './curves.ts';
import * as evaluation from './evaluate.ts';
import * as keys from './keys.ts';
import { playAnimation } from './play.ts';

export const Anim = { ...curves, ...evaluation, ...keys, obChannelValue, channels, play: playAnimation };
MW204.Anim = Anim;

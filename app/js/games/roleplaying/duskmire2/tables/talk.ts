import type { NpcId } from '../rules/types.ts';
import { dunmarl } from './talk/dunmarl.ts';
import { elderan } from './talk/elderan.ts';
import { goose } from './talk/goose.ts';
import { gudrik } from './talk/gudrik.ts';
import { kelmra } from './talk/kelmra.ts';
import type { Speech } from './talk/make.ts';
import { orsela } from './talk/orsela.ts';
import { tarrin } from './talk/tarrin.ts';

export const TALK: Readonly<Record<NpcId, Speech>> = { orsela, kelmra, tarrin, gudrik, dunmarl, elderan, goose };

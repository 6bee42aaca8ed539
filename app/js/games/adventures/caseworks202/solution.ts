import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { stonebrow } from './stonebrow.ts';

const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', gromble: 'studio', triangle: 'sign' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  gromble: { street: 'door' },
  triangle: { street: 'city', beach: 'island' },
  beach: { triangle: 'back', volcano: 'volcano', cavern: 'cavern', fountain: 'fountain' },
  fountain: { beach: 'back' },
  cavern: { beach: 'back' },
  volcano: { beach: 'back' },
};

/** From a letter that came too early to one that is posted in time. */
const steps: readonly Step[] = [
  { name: 'a postcard', isDone: ({ f }) => f.postcardGot, deeds: 'at office\nuse mat' },
  {
    name: 'a ship',
    isDone: ({ f }) => f.receiptUsed,
    deeds: 'at vottle\nuse ship\nat office\nuse mat\nat vottle\nreceipt > vottle',
  },
  {
    name: 'a compass',
    isDone: ({ f }) => f.thanksUsed,
    deeds: 'at quenna\ntalk quenna\nsay compass\nat office\nuse mat\nat quenna\nthanks > quenna',
  },
  {
    name: 'a fish',
    isDone: ({ f }) => f.orderUsed,
    deeds: 'at gromble\nuse fish\nat office\nuse mat\nat gromble\norder > gromble',
  },
  { name: 'a sign', isDone: ({ f }) => f.triOpen, deeds: 'at street\nship > sign' },
  { name: 'eyes', isDone: ({ f }) => f.billyYes, deeds: 'at beach\nreload\ntalk billy\nsay stare\ndrive' },
  { name: 'half a joke', isDone: ({ f }) => f.jokeAsked, deeds: 'at beach\ntalk bernie\nsay joke' },
  { name: 'a ball', isDone: ({ f }) => f.ballDown, deeds: 'at cavern\ntalk bnibbet22\nsay ball' },
  { name: 'the other half', isDone: ({ f }) => f.punchKnown, deeds: 'at cavern\ntalk bnibbet22\nsay joke' },
  { name: 'a dish', isDone: ({ f }) => f.dishGot || f.mortYes, deeds: 'at cavern\nplimb > mary22' },
  { name: 'laughter', isDone: ({ f }) => f.bernieYes, deeds: 'at beach\ntalk bernie\nsay punch' },
  {
    name: 'a place in the queue',
    isDone: ({ f }) => f.gaveltonTold,
    deeds: 'at fountain\ntalk gavelton22\nsay monument',
  },
  { name: 'youth', isDone: ({ f }) => f.waterIn || f.mortYes, deeds: 'at fountain\ndish > fountain' },
  { name: 'the end of a sentence', isDone: ({ f }) => f.mortYes, deeds: 'at beach\ndish > mort' },
  {
    name: 'the receipt',
    isDone: ({ f }) => f.receiptSent,
    deeds: 'at beach\ntalk vottle22\nsay receipt if !has receipt\nat triangle\nreceipt > box',
  },
  {
    name: 'the thanks',
    isDone: ({ f }) => f.thanksSent,
    deeds: 'at fountain\ntalk quenna22\nsay thanks if !has thanks\nat triangle\nthanks > box',
  },
  {
    name: 'the order',
    isDone: ({ f }) => f.orderSent,
    deeds: 'at volcano\ntalk ggromble22\nsay order if !has order\nat triangle\norder > box',
  },
  { name: 'home', isDone: ({ f }) => f.saved, deeds: 'at volcano\nfish > stand' },
  { name: 'yesterday', isDone: ({ ended }) => ended, deeds: 'at triangle\npostcard > box' },
];

export const solved: Solved = { ep: stonebrow, routes, steps };

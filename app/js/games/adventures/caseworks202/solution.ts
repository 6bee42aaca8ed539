/*
 * Describes a full playthrough as data, from the postcard on the mat to the same postcard in the
 * box. The routes say which hot spot leads from one room to the next, and each step pairs a test
 * of the game's state with its deeds, one per line. The order matters, because later steps lean on
 * flags raised by earlier ones.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { stonebrow } from './stonebrow.ts';

/**
 * Read as room, neighbour, hot spot to use. Office to volcano goes by door, sign, island and
 * volcano. The values are hot spot ids, such as city and island in triangleRoom, so an id renamed
 * there must change here too.
 */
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
  { name: 'a postcard', isDone: ({ flags }) => flags.postcardGot, deeds: 'at office\nuse mat' },
  {
    name: 'a ship',
    // The office lies between two visits to the shop because the mat offers a paper only after its
    // Asked flag is up.
    isDone: ({ flags }) => flags.receiptUsed,
    deeds: 'at vottle\nuse ship\nat office\nuse mat\nat vottle\nreceipt > vottle',
  },
  {
    name: 'a compass',
    isDone: ({ flags }) => flags.thanksUsed,
    deeds: 'at quenna\ntalk quenna\nsay compass\nat office\nuse mat\nat quenna\nthanks > quenna',
  },
  {
    name: 'a fish',
    isDone: ({ flags }) => flags.orderUsed,
    deeds: 'at gromble\nuse fish\nat office\nuse mat\nat gromble\norder > gromble',
  },
  { name: 'a sign', isDone: ({ flags }) => flags.triOpen, deeds: 'at street\nship > sign' },
  { name: 'eyes', isDone: ({ flags }) => flags.billyYes, deeds: 'at beach\nreload\ntalk billy\nsay stare\ndrive' },
  { name: 'half a joke', isDone: ({ flags }) => flags.jokeAsked, deeds: 'at beach\ntalk bernie\nsay joke' },
  { name: 'a ball', isDone: ({ flags }) => flags.ballDown, deeds: 'at cavern\ntalk bnibbet22\nsay ball' },
  { name: 'the other half', isDone: ({ flags }) => flags.punchKnown, deeds: 'at cavern\ntalk bnibbet22\nsay joke' },
  { name: 'a dish', isDone: ({ flags }) => flags.dishGot || flags.mortYes, deeds: 'at cavern\nplimb > mary22' },
  { name: 'laughter', isDone: ({ flags }) => flags.bernieYes, deeds: 'at beach\ntalk bernie\nsay punch' },
  {
    name: 'a place in the queue',
    isDone: ({ flags }) => flags.gaveltonTold,
    deeds: 'at fountain\ntalk gavelton22\nsay monument',
  },
  { name: 'youth', isDone: ({ flags }) => flags.waterIn || flags.mortYes, deeds: 'at fountain\ndish > fountain' },
  { name: 'the end of a sentence', isDone: ({ flags }) => flags.mortYes, deeds: 'at beach\ndish > mort' },
  {
    name: 'the receipt',
    // The condition mirrors the talk, which hides the request while the receipt is in hand.
    // Repeated at that point, the step goes straight on to the box.
    isDone: ({ flags }) => flags.receiptSent,
    deeds: 'at beach\ntalk vottle22\nsay receipt if !has receipt\nat triangle\nreceipt > box',
  },
  {
    name: 'the thanks',
    isDone: ({ flags }) => flags.thanksSent,
    deeds: 'at fountain\ntalk quenna22\nsay thanks if !has thanks\nat triangle\nthanks > box',
  },
  {
    name: 'the order',
    // The last of the three papers. The box takes it only because the fish step has already raised
    // orderUsed.
    isDone: ({ flags }) => flags.orderSent,
    deeds: 'at volcano\ntalk ggromble22\nsay order if !has order\nat triangle\norder > box',
  },
  { name: 'home', isDone: ({ flags }) => flags.saved, deeds: 'at volcano\nfish > stand' },
  { name: 'yesterday', isDone: ({ ended }) => ended, deeds: 'at triangle\npostcard > box' },
];

export const solved: Solved = { ep: stonebrow, routes, steps };

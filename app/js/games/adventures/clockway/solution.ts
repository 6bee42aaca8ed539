/*
 * Holds the whole walkthrough of the tale as data: a map of the ways between rooms, and an ordered
 * list of steps. Each step pairs a test on the state of the game with a short script of deeds, one
 * to a line, such as 'at lab' or 'tag > notebook'. Later steps lean on the things and flags that
 * earlier ones leave behind, so their order matters. A step without an 'at' line goes on from
 * where the one before it ended. Everything is handed out together with the episode as one object.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { clockway } from './clockway.ts';

/**
 * Read as room, then neighbour, then the id of the thing that leads there: from yard to brelda86
 * by 'house'. The ids must agree with those in the rooms. The journey to 1931 is no entry here,
 * since depart makes it as part of the story.
 */
const routes: Routes = {
  lab: { labback: 'back', yard: 'front' },
  labback: { lab: 'door' },
  yard: { lab: 'lab', brelda86: 'house' },
  brelda86: { yard: 'door' },
  square: { jail: 'jail', kitchen: 'kitchen', tobrin: 'station' },
  jail: { square: 'square' },
  tobrin: { square: 'out' },
  kitchen: { square: 'door' },
  clayverlab: { square: 'out' },
  wagonb: { wagonl: 'toLeft', wagonr: 'toRight' },
  wagonl: { wagonb: 'toRight' },
  wagonr: { wagonb: 'toLeft' },
};

/** From the dream to the credits. */
const steps: readonly Step[] = [
  { name: 'a dream', isDone: ({ flags }) => flags.nightmare, deeds: 'talk vorn' },
  { name: 'an alarm clock', isDone: ({ flags }) => flags.alarmGot, deeds: 'at lab\nuse box' },
  { name: 'a tag', isDone: ({ flags }) => flags.tagGot, deeds: 'at lab\nuse tags' },
  { name: 'the notebook', isDone: ({ flags }) => flags.notebookGot, deeds: 'at labback\ntag > notebook' },
  { name: 'the recorder', isDone: ({ flags }) => flags.recorderGot, deeds: 'at yard\nuse van\nuse recorder' },
  {
    name: 'how news is sorted',
    // A known date counts too: whoever has it no longer needs to learn how the news is sorted.
    isDone: ({ flags }) => flags.sorted || flags.dateKnown,
    deeds: 'at brelda86\ntalk breldaOld\nsay june\nsay order\nsay bye',
  },
  {
    name: 'a date',
    // The flag on which the next part hangs: without it the van refuses the alarm clock, and
    // missing() names the date first.
    isDone: ({ flags }) => flags.dateKnown,
    deeds: 'at brelda86\nuse kettle\nuse bust\nuse june\ndrive',
  },
  { name: 'clothes', isDone: ({ flags }) => flags.dressed, deeds: 'at lab\nuse screen' },
  { name: 'the alarm is set', isDone: ({ flags }) => flags.alarmSet, deeds: 'at yard\nalarm > van' },
  { name: '1931', isDone: ({ flags }) => flags.arrived, deeds: 'at yard\nuse van' },
  { name: 'the young inventor', isDone: ({ flags }) => flags.vornelMet, deeds: 'at square\nuse court' },
  { name: 'what he mutters', isDone: ({ flags }) => flags.mutter, deeds: 'at square\nrecorder > vornel' },
  {
    name: 'what he will answer',
    // The middle of a chain: the recorder goes to Vornel for mutter, to Vorn for answer, then to
    // Vornel again. The same deed stands in two steps, told apart by their flags.
    isDone: ({ flags }) => flags.answer,
    deeds: 'at jail\ntalk vorn\nsay out\nsay bye\nrecorder > vorn',
  },
  { name: 'he helps', isDone: ({ flags }) => flags.vornelHelps, deeds: 'at square\nrecorder > vornel' },
  { name: 'a hat', isDone: ({ flags }) => flags.hatGot, deeds: 'at jail\ntalk guard31\nsay commission\nsay bye' },
  { name: 'its owner', isDone: ({ flags }) => flags.tobrinFound, deeds: 'at square\nhat > woffle' },
  {
    name: 'he will not come down',
    // Once he is out, the refusal is no longer needed.
    isDone: ({ flags }) => flags.tobrinRefused || flags.tobrinOut,
    deeds: 'at tobrin\nuse buzzer',
  },
  { name: 'a voice that calls', isDone: ({ flags }) => flags.kidTaped, deeds: 'at square\nhat > kid\nrecorder > kid' },
  { name: 'the hat is left as a pledge', isDone: ({ flags }) => flags.kidHasHat, deeds: 'hat > kid' },
  { name: 'he comes down', isDone: ({ flags }) => flags.tobrinOut, deeds: 'at tobrin\nrecorder > buzzer' },
  { name: 'a bone', isDone: ({ flags }) => flags.boneGot, deeds: 'at kitchen\ntalk baldry\nsay bone\nsay bye' },
  { name: 'the hat comes back', isDone: ({ flags }) => flags.hatBack, deeds: 'at square\nbone > woffle' },
  { name: 'where barrels go', isDone: ({ flags }) => flags.signal, deeds: 'at kitchen\ntalk baldry\nsay barrels' },
  {
    name: 'somebody with a cart',
    isDone: ({ flags }) => flags.breldaAsked,
    deeds: 'at square\ntalk brelda\nsay soup\nsay bye',
  },
  { name: 'an inclined plane', isDone: ({ flags }) => flags.wedge, deeds: 'at kitchen\ntalk vornel\nsay tables' },
  {
    name: 'a barrel rolls',
    isDone: ({ flags }) => flags.hoochSent,
    deeds: 'at kitchen\ntalk baldry\nsay spice\nuse pipe',
  },
  { name: 'the summons', isDone: ({ flags }) => flags.served, deeds: 'at tobrin\nhat > beckel' },
  {
    name: 'fuel, a drill and a rocket',
    // The first three deeds are bound to !fuel, so with the fuel already made, only 'say time' is
    // left to do.
    isDone: ({ flags }) => flags.patent,
    deeds:
      'use apparatus if !fuel\nuse apparatus if !fuel # It has kept itself, and begins again.\ndrive if !fuel\nsay time',
  },
  { name: 'an empty cell', isDone: ({ flags }) => flags.jailFailed, deeds: 'at jail\ndrill > wall\ndrive' },
  { name: 'a bicycle', isDone: ({ flags }) => flags.rocketBike, deeds: 'at square\nrocket > bicycle' },
  { name: 'keys', isDone: ({ flags }) => flags.keysGot, deeds: 'at wagonr\nrecorder > sulko' },
  { name: 'the door', isDone: ({ flags }) => flags.saved, deeds: 'at wagonb\nkeys > lock' },
  { name: 'home', isDone: ({ flags }) => flags.chapter === 8, deeds: 'use van' },
  { name: 'a promise', isDone: ({ flags }) => flags.returned, deeds: 'at yard\nbicycle > house' },
  { name: 'tea', isDone: ({ ended }) => ended, deeds: 'at brelda86\nmatch > kettle' },
];

/**
 * The step names are also used from outside: shots.mjs finds its moments by them, so renaming a
 * step means renaming it there.
 */
export const solved: Solved = { ep: clockway, routes, steps };

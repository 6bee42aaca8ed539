import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { clockway } from './clockway.ts';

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
  { name: 'a dream', isDone: ({ f }) => f.nightmare, deeds: 'talk vorn' },
  { name: 'an alarm clock', isDone: ({ f }) => f.alarmGot, deeds: 'at lab\nuse box' },
  { name: 'a tag', isDone: ({ f }) => f.tagGot, deeds: 'at lab\nuse tags' },
  { name: 'the notebook', isDone: ({ f }) => f.notebookGot, deeds: 'at labback\ntag > notebook' },
  { name: 'the recorder', isDone: ({ f }) => f.recorderGot, deeds: 'at yard\nuse van\nuse recorder' },
  {
    name: 'how news is sorted',
    isDone: ({ f }) => f.sorted || f.dateKnown,
    deeds: 'at brelda86\ntalk breldaOld\nsay june\nsay order\nsay bye',
  },
  { name: 'a date', isDone: ({ f }) => f.dateKnown, deeds: 'at brelda86\nuse kettle\nuse bust\nuse june\ndrive' },
  { name: 'clothes', isDone: ({ f }) => f.dressed, deeds: 'at lab\nuse screen' },
  { name: 'the alarm is set', isDone: ({ f }) => f.alarmSet, deeds: 'at yard\nalarm > van' },
  { name: '1931', isDone: ({ f }) => f.arrived, deeds: 'at yard\nuse van' },
  { name: 'the young inventor', isDone: ({ f }) => f.vornelMet, deeds: 'at square\nuse court' },
  { name: 'what he mutters', isDone: ({ f }) => f.mutter, deeds: 'at square\nrecorder > vornel' },
  {
    name: 'what he will answer',
    isDone: ({ f }) => f.answer,
    deeds: 'at jail\ntalk vorn\nsay out\nsay bye\nrecorder > vorn',
  },
  { name: 'he helps', isDone: ({ f }) => f.vornelHelps, deeds: 'at square\nrecorder > vornel' },
  { name: 'a hat', isDone: ({ f }) => f.hatGot, deeds: 'at jail\ntalk guard31\nsay commission\nsay bye' },
  { name: 'its owner', isDone: ({ f }) => f.tobrinFound, deeds: 'at square\nhat > woffle' },
  { name: 'he will not come down', isDone: ({ f }) => f.tobrinRefused || f.tobrinOut, deeds: 'at tobrin\nuse buzzer' },
  { name: 'a voice that calls', isDone: ({ f }) => f.kidTaped, deeds: 'at square\nhat > kid\nrecorder > kid' },
  { name: 'the hat is left as a pledge', isDone: ({ f }) => f.kidHasHat, deeds: 'hat > kid' },
  { name: 'he comes down', isDone: ({ f }) => f.tobrinOut, deeds: 'at tobrin\nrecorder > buzzer' },
  { name: 'a bone', isDone: ({ f }) => f.boneGot, deeds: 'at kitchen\ntalk baldry\nsay bone\nsay bye' },
  { name: 'the hat comes back', isDone: ({ f }) => f.hatBack, deeds: 'at square\nbone > woffle' },
  { name: 'where barrels go', isDone: ({ f }) => f.signal, deeds: 'at kitchen\ntalk baldry\nsay barrels' },
  {
    name: 'somebody with a cart',
    isDone: ({ f }) => f.breldaAsked,
    deeds: 'at square\ntalk brelda\nsay soup\nsay bye',
  },
  { name: 'an inclined plane', isDone: ({ f }) => f.wedge, deeds: 'at kitchen\ntalk vornel\nsay tables' },
  { name: 'a barrel rolls', isDone: ({ f }) => f.hoochSent, deeds: 'at kitchen\ntalk baldry\nsay spice\nuse pipe' },
  { name: 'the summons', isDone: ({ f }) => f.served, deeds: 'at tobrin\nhat > beckel' },
  {
    name: 'fuel, a drill and a rocket',
    isDone: ({ f }) => f.patent,
    deeds:
      'use apparatus if !fuel\nuse apparatus if !fuel # It has kept itself, and begins again.\ndrive if !fuel\nsay time',
  },
  { name: 'an empty cell', isDone: ({ f }) => f.jailFailed, deeds: 'at jail\ndrill > wall\ndrive' },
  { name: 'a bicycle', isDone: ({ f }) => f.rocketBike, deeds: 'at square\nrocket > bicycle' },
  { name: 'keys', isDone: ({ f }) => f.keysGot, deeds: 'at wagonr\nrecorder > sulko' },
  { name: 'the door', isDone: ({ f }) => f.saved, deeds: 'at wagonb\nkeys > lock' },
  { name: 'home', isDone: ({ f }) => f.chapter === 8, deeds: 'use van' },
  { name: 'a promise', isDone: ({ f }) => f.returned, deeds: 'at yard\nbicycle > house' },
  { name: 'tea', isDone: ({ ended }) => ended, deeds: 'at brelda86\nmatch > kettle' },
];

export const solved: Solved = { ep: clockway, routes, steps };

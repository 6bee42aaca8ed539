/*
 * Describes how the whole case can be solved, as data for a walkthrough. The routes tell which
 * hotspot leads from room to room, and the steps, in order, pair a test on the game's state with
 * the deeds that should make it true. A step's test looks at the outcome, so it can also tell that
 * the step is already behind a given game.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { lunewick } from './lunewick.ts';

/**
 * For each room, the neighbours and the hotspot that leads there; each way has its way back. A
 * deed like 'at sanctum' names only the goal: from the office the table gives door, car, gate,
 * lift and door. A new room needs an entry both ways.
 */
const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', moon: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  moon: { street: 'car', shop: 'shopDoor', blister: 'gate' },
  shop: { moon: 'door' },
  blister: { moon: 'gate', vest: 'lift' },
  vest: { blister: 'lift', sanctum: 'door' },
  sanctum: { vest: 'exit' },
};

/** The whole case, as the hint book tells it and a little more. */
const steps: readonly Step[] = [
  { name: 'a defeat', isDone: ({ flags }) => flags.uniGot, deeds: 'at moon\nreload\nuse brommet\ndrive' },
  { name: 'a consolation', isDone: ({ flags }) => flags.billGot, deeds: 'at shop\nuni > dorrin' },
  { name: 'a warm heart', isDone: ({ flags }) => flags.uniRed, deeds: 'at vottle\nuni > micro' },
  { name: 'a hundred trillion', isDone: ({ flags }) => flags.remoteGot, deeds: 'at vottle\nuse bell\nbill > vottle' },
  { name: 'the rules', isDone: ({ flags }) => flags.rulesRead, deeds: 'at quenna\nlook rules' },
  { name: 'a red level', isDone: ({ flags }) => flags.blisterOpen, deeds: 'at moon\nuni > harnic' },
  {
    name: 'a head in love',
    // knowLove is set by Gavelton's 'love' answer. That question disappears once gastroGot is set,
    // so this step has to stand before the Thursday one.
    isDone: ({ flags }) => flags.knowLove,
    deeds: 'at blister\ntalk gavelton\nsay love\nsay bye',
  },
  {
    name: 'Thursday',
    isDone: ({ flags }) => flags.gastroGot,
    deeds: 'at blister\nuse phone\nsay we\nsay wall\nsay thursday',
  },
  {
    name: 'an exhibit in a president',
    // Either flag will do, because the next step moves the case from Plimb to the lander. Testing
    // the first alone could make a later game look as if this step were still to be done.
    isDone: ({ flags }) => flags.caseInPlimb || flags.caseUnder,
    deeds: 'at shop\nuse stand if !caseTaken\ncase > plimb',
  },
  { name: 'and out again', isDone: ({ flags }) => flags.caseUnder, deeds: 'at moon\ngastro > plimb' },
  { name: 'three thousand degrees', isDone: ({ flags }) => flags.caseBroken, deeds: 'at moon\nremote > lander' },
  { name: 'a talisman against spoons', isDone: ({ flags }) => flags.spoonTaken, deeds: 'at moon\nuse shards' },
  { name: 'a lamp that bows', isDone: ({ flags }) => flags.doorOpen, deeds: 'at vest\nspoon > sconce' },
  { name: 'white light', isDone: ({ flags }) => flags.plimbSplit, deeds: 'at sanctum\ntalk oddrick\nsay free' },
  { name: 'an aerial', isDone: ({ flags }) => flags.hangerTaken, deeds: 'at office\nuse aerial' },
  {
    name: 'a glove',
    // The condition after 'if' skips a deed whose effect is already there, so an open closet is
    // not used again.
    isDone: ({ flags }) => flags.gloveTaken,
    deeds: 'at office\nuse closet if !closetOpen\nuse glove',
  },
  {
    name: 'free of charge',
    // The later flags count as well, since a hat won or a meal served means the cheese has done
    // its work. The step must follow 'white light': a blow in the shop frees the cheese only after
    // the split.
    isDone: ({ flags }) => flags.cheeseFree || flags.greenFed || flags.hatTaken,
    deeds: 'at vottle\nglove > vottle',
  },
  { name: 'a rescued cheese', isDone: ({ flags }) => flags.cheeseTaken, deeds: 'at vottle\nuse cheese' },
  {
    name: 'sloth',
    isDone: ({ flags }) => flags.blueDone,
    deeds: 'at moon\nremote > lander if !satDown\nuse plimbblue\nsay carry',
  },
  {
    name: 'wrath',
    isDone: ({ flags }) => flags.redDone,
    deeds: 'at blister\nreload\ngastro > plimbred if !redEmpty\nhanger > plimbred\nwait 9\nsay guard',
  },
  { name: 'an artist', isDone: ({ flags }) => flags.hatTaken, deeds: 'at vest\ncheese > nibbet' },
  { name: 'the dish of the day', isDone: ({ flags }) => flags.greenFed, deeds: 'at vottle\nhat > plimbgreen' },
  { name: 'gluttony', isDone: ({ flags }) => flags.greenDone, deeds: 'at vottle\ngastro > plimbgreen\nsay cheese' },
  {
    name: 'a talisman in a cup',
    // The talisman may have left the pocket later on, so a boiled ending also counts as having had
    // it.
    isDone: (g) => g.has('mtal') || g.flags.boiled,
    deeds: 'at sanctum\nreload\ntalk oddrick\nuse cup',
  },
  {
    name: 'the show', // The game is saved and loaded in the midst of it.

    // Three rounds of the show make one step with one test at the end. The 'if !has' deeds fetch
    // the talisman and the saw only when they are not carried, so the list also suits a game that
    // already holds them.
    isDone: ({ flags }) => flags.boiled,
    deeds: `at sanctum
      reload
      talk oddrick
      use cup if !has mtal
      mtal > oddrick
      talk oddrick
      say next
      mtal > oddrick
      use saw if !has saw
      saw > crane
      talk oddrick
      say next
      mtal > oddrick
      remote > lander`,
  },
  { name: 'a thirst', isDone: ({ ended }) => ended, deeds: 'at sanctum\nreload\nuse tank' },
];

/**
 * Ties the episode, its map and its steps into the one record that is given out; the two tables
 * are not exported by themselves.
 */
export const solved: Solved = { ep: lunewick, routes, steps };

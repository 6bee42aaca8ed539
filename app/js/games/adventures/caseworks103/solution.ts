/*
 * Describes a full playthrough of the case as data: a map of which exit leads where, and an
 * ordered list of steps, each with a test for being done and the deeds that get it done. Deeds are
 * lines of text such as 'use table' or 'token > hole', and a trailing 'if' makes one conditional.
 * Later steps lean on what earlier ones leave behind, so their order matters.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { fumblecrate } from './fumblecrate.ts';

/**
 * Outer key is the room one stands in, inner key the neighbour, value the exit between them.
 * Office to casino goes door, car, casino. Every link is entered in both directions.
 */
const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', playland: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  playland: { street: 'exit', casino: 'casino' },
  casino: { playland: 'exit', backroom: 'backDoor' },
  backroom: { casino: 'door', factory: 'sinister' },
  factory: { backroom: 'exit' },
};

/** The whole case, as the hint books tell it and a little more. */
const steps: readonly Step[] = [
  {
    name: 'the word at the door',
    // The rats come first because the jacket answer is offered only once flags.jingle is set.
    isDone: ({ flags }) => flags.casinoOpen,
    deeds: 'at playland\nuse rats if !jingle\nexit casino\nsay jacket',
  },
  {
    name: 'a lost game',
    // A win counts too, so a player who has already won is not sent back to lose.
    isDone: ({ flags }) => flags.pokerLost || flags.pokerWon,
    deeds: 'at casino\nuse table\ndrive',
  },
  {
    name: 'a token',
    // Holding the token is enough; aceGot keeps the step done after the token has been traded
    // away.
    isDone: ({ flags, inv }) => flags.aceGot || flags.pokerWon || inv.includes('token'),
    deeds: 'at playland\nplimb > pit',
  },
  { name: 'an ace', isDone: ({ flags }) => flags.aceGot || flags.pokerWon, deeds: 'at office\ntoken > hole' },
  {
    name: 'the nose',
    isDone: ({ flags }) => flags.aceOnNose || flags.pokerWon,
    deeds: 'at casino\nlook nose\nace > nose',
  },
  { name: 'a won game', isDone: ({ flags }) => flags.pokerWon, deeds: 'at casino\nuse table\ndrive' },
  { name: 'the family', isDone: ({ flags }) => flags.joined, deeds: 'at backroom' },
  {
    name: 'a bear for the shop',
    isDone: ({ flags }) => flags.bearPlaced,
    deeds: `
      at vottle
      bearbox > counter if !labelOff
      use bearbox if !labelOff
      bearbox > counter`,
  },
  { name: 'an eye less', isDone: ({ flags }) => flags.vottleDone, deeds: 'at vottle\nlabel > cam' },
  {
    name: 'the witness',
    // The conditions let the deeds start from any stage of the mug's journey, whether it is on the
    // desk, in hand or already filled.
    isDone: ({ flags }) => flags.quennaFaked,
    deeds: `
      at quenna if mugOnDesk
      at quenna if mugBack
      at quenna if !mugTaken
      use mug if mugOnDesk
      at vottle if has mug
      mug > ketchup if has mug
      at quenna
      kmug > desk if has kmug
      talk quenna`,
  },
  {
    name: 'the hold-up',
    isDone: ({ flags }) => flags.wembricCaught,
    deeds: 'at office\ntalk wembric\nsay hands\nsay show',
  },
  { name: 'the closet', isDone: ({ flags }) => flags.wembricCloset, deeds: 'at office\ntalk wembric\nsay closet' },
  { name: 'the lever', isDone: ({ flags }) => flags.armTaken, deeds: 'at playland\nuse whack\ndrive' },
  {
    name: 'ten million',
    // Done with the sack in hand, or once it has been swapped for the sandwich.
    isDone: ({ flags, inv }) => flags.meatGot || inv.includes('sack'),
    deeds: 'at casino\narm > bandit if !armBack\nuse bandit',
  },
  { name: 'the sandwich', isDone: ({ flags }) => flags.meatGot, deeds: 'at office\nsack > hole' },
  {
    name: 'three jobs',
    // The shop job is not tested here; it has its own step above, on vottleDone.
    isDone: ({ flags }) => flags.meatDone && flags.quennaDone,
    deeds: 'at backroom\nsandwich > pabbet if has sandwich',
  },
  {
    name: 'the induction',
    // The ready answer appears only when no jobs remain.
    isDone: ({ flags }) => flags.inducted,
    deeds: 'at backroom\nlook monitors if !sawCam\ntalk pabbet\nsay ready',
  },
  { name: 'the chase', isDone: ({ flags }) => flags.chaseWon, deeds: 'at street\nuse car\ndrive' },
  { name: 'a tool', isDone: ({ flags }) => flags.screwTaken, deeds: 'at factory\nuse tools' },
  {
    name: 'a green voice',
    isDone: ({ flags }) => flags.voiceTaken,
    deeds: 'at office\nuse closet if !closetOpen\nscrewdriver > closetBear',
  },
  { name: 'the order', isDone: ({ flags }) => flags.hypnoOn, deeds: 'at factory' },
  { name: 'fire', isDone: ({ flags }) => flags.bossPanic, deeds: 'gun > plimb if !hypnoFree\nvoicebox > line' },
  { name: 'a small boss', isDone: ({ flags }) => flags.bossOut, deeds: 'screwdriver > borrel' },
  { name: 'a loud town', isDone: ({ ended }) => ended, deeds: 'use hbear if !bearTaken\nfirebear > hopper' },
];

export const solved: Solved = { ep: fumblecrate, routes, steps };

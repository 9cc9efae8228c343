import { type Activity, assignment, doc, link, packaged, quiz, video, youtube } from './activities.ts';

const inFrench = (activity: Activity, variantOf: number): Activity => ({
  ...activity,
  language: 'fr',
  variantOf,
});

/** Activities of the rarer kinds: web links, YouTube videos, packages and assignments. */
export const practice: Activity[] = [
  link(130601, 'Where the kits hang', 'first-aid-kits'),
  inFrench(link(130602, 'Où se trouvent les trousses', 'trousses'), 130601),
  youtube(130603, 'One breath before the climb', 'aqz-KE-bpKQ', 20),
  packaged(130604, 'Lock it, tag it, try it', 'scorm'),
  packaged(130605, 'Spot the hazard', 'flat', { openInBrowser: true }),
  assignment(130606, 'Your own plan', 2),
  assignment(130607, 'Look back', 1),
];

/** Activities that can all be downloaded, to learn without a connection. */
export const takeAlong: Activity[] = [
  doc(130701, 'Storm on its way', 'pdf', [
    ['Look up', 'Dark clouds move faster than the boat.', 'Ask the control room every half hour.'],
    ['Pack up', 'Tools first, then people.', 'Nobody stays for one last bolt.'],
  ]),
  video(130702, 'A turbine in the wind'),
  quiz(
    130703,
    'Stay or go?',
    [
      ['Thunder, far away. What now?', ['Finish the job', 'Go down'], [2], 1],
      ['The radio is silent. What now?', ['Go down', 'Wait for it'], [1], 2],
    ],
    { passCriteria: 50, reattemptsAllowed: 0 },
  ),
];

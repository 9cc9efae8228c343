import { type Activity, type Question, video } from './activities.ts';

/** A video in the media folder, and the questions that interrupt it, each at its second. */
export interface Film {
  file: string;
  questions?: [second: number, question: Question][];
  isMandatory?: boolean;
}

const question = (text: string, options: string[], right: number): Question => [text, options, [right], 1];

const safe: Film['questions'] = [
  [6, question('The rotor turns. May you open the hatch?', ['Yes, quickly', 'No, never'], 2)],
  [
    13,
    question(
      'Who says that the turbine stands still?',
      ['The control room', 'My partner', 'My own two eyes'],
      1,
    ),
  ],
];

const films: Record<number, Film> = {
  // Plays only with the cookie that comes with the video's address.
  131901: { file: 'for-viewers/turbine.mp4' },
  131902: { file: 'stream/turbine.m3u8', questions: safe },
  131903: { file: 'melody.mp3', isMandatory: false },
};

export const filmOf = (activityId: number): Film => films[activityId] ?? { file: 'turbine.mp4' };

/** The activities of “Watch, listen, climb”, a module of videos. */
export const filmActivities: Activity[] = [
  video(131901, 'Morning at the wind farm'),
  video(131902, 'Stand still, then climb'),
  { ...video(131903, 'What a healthy gearbox sounds like'), volume: 10, estimatedDuration: 10 },
  video(131904, 'Signs everybody knows'),
  { ...video(131905, 'Des signes que tout le monde connaît'), language: 'fr', variantOf: 131904 },
];

import { doc, quiz, video } from './activities.ts';
import type { Batch, Module } from './module.ts';

interface Session {
  sessionId: number;
  name: string;
  /** Hours from now; negative for a session that has begun. */
  startsIn: number;
  hours: number;
  note?: string;
  /** For a session that is held online, too. `providerType` is the platform's number. */
  meeting?: { providerType: number; url: string };
}

/** A batch that people can join in the app. Without further fields, it has seats for all and no rules. */
export interface ClassroomBatch extends Batch {
  address?: { lat: number; lng: number; locationName: string };
  /** Number of seats; 0: no limit */
  capacity?: number;
  /** Seats taken by invented people, who have no account. */
  taken?: number;
  waiting?: number;
  /** Places on the waitlist; 0: no limit. Without it there is no waitlist. */
  waitlist?: number;
  /** Everybody waits until the trainer gives out the seats. */
  isAllocatedLater?: boolean;
  /** Days until the registration closes. */
  closesIn?: number;
  cost?: number;
  isNominationBatch?: boolean;
  sessions?: Session[];
  /** Ids of sample files */
  attachments?: number[];
  /** User name of the trainer, who also marks the batch as completed. */
  trainer?: string;
  isPhotoProofRequired?: boolean;
  /** Attendance can be marked, and the batch completed, only at its address. */
  isStrictAdherence?: boolean;
}

const hall = { lat: 55.4703, lng: 8.4519, locationName: 'Training hall, Harbour Street 12, Esbjerg' };
const HALL = 'Nacelle in hall 2';
const tower = { lat: 55.4655, lng: 8.4437, locationName: 'Training tower, Dock 4, Esbjerg' };

const nacelleTour: ClassroomBatch[] = [
  {
    batchId: 131601,
    name: 'Today’s group',
    startsIn: 0,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 12,
    taken: 7,
    trainer: 'sofia',
    isPhotoProofRequired: true,
    attachments: [7001, 7003],
    sessions: [
      {
        sessionId: 9101,
        name: 'Into the nacelle',
        startsIn: -0.5,
        hours: 3,
        note: 'Bring your own gloves.',
        meeting: { providerType: 50005, url: '{origin}/web/articles/first-aid-kits' },
      },
      { sessionId: 9102, name: 'Questions and answers', startsIn: 4, hours: 1 },
    ],
  },
  {
    batchId: 131602,
    name: 'On the tower',
    startsIn: 0,
    days: 1,
    place: 'Tower, third platform',
    address: tower,
    capacity: 6,
    taken: 4,
    trainer: 'sofia',
    isStrictAdherence: true,
  },
  {
    batchId: 131603,
    name: 'Last free seat',
    startsIn: 4,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 8,
    taken: 7,
  },
  {
    batchId: 131604,
    name: 'Popular group',
    startsIn: 14,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 8,
    taken: 8,
    waitlist: 3,
    waiting: 1,
  },
  {
    batchId: 131605,
    name: 'Two-day group',
    startsIn: 12,
    days: 2,
    place: HALL,
    address: hall,
    capacity: 6,
    taken: 6,
    waitlist: 2,
    waiting: 2,
  },
  {
    batchId: 131606,
    name: 'Closed group',
    startsIn: 2,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 10,
    taken: 3,
    closesIn: -1,
  },
  { batchId: 131607, name: 'Early birds', startsIn: 9, days: 1, place: HALL, address: hall, closesIn: 7 },
  {
    batchId: 131608,
    name: 'With a flight to the wind farm',
    startsIn: 15,
    days: 3,
    place: '',
    capacity: 4,
    taken: 1,
    cost: 900,
  },
  { batchId: 131609, name: 'Next year’s tours', days: 1, place: '', isNominationBatch: true },
  {
    batchId: 131610,
    name: 'For the night shift',
    startsIn: 20,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 10,
    waiting: 4,
    isAllocatedLater: true,
  },
  {
    batchId: 131611,
    name: 'Large group',
    startsIn: 40,
    days: 1,
    place: HALL,
    address: hall,
    capacity: 20,
    taken: 2,
  },
  { batchId: 131612, name: 'Waiting for a date', days: 1, place: HALL, address: hall },
  {
    batchId: 131613,
    name: 'Pilot group',
    startsIn: -4,
    days: 1,
    place: HALL,
    address: hall,
    taken: 5,
    trainer: 'sofia',
  },
];

/** Changes to the generated courses, by module id: one tour with batches in every state. */
export const classrooms: Record<number, Partial<Module>> = {
  1316: {
    price: 0,
    isNew: true,
    batches: nacelleTour.map((batch) => ({
      isNominationBatch: false,
      ...batch,
      name: `${batch.name}, nacelle tour in Esbjerg`,
    })),
    activities: [
      {
        ...doc(131601, 'What to wear', 'pdf', [
          ['From head to toe', 'Helmet, gloves, boots.', 'No scarf, no rings.'],
        ]),
        mappingType: 1,
      },
      { ...video(131602, 'A walk in the nacelle'), mappingType: 2 },
      {
        ...quiz(131603, 'What turns, what stands still?', [
          ['Which part turns fastest?', ['The rotor', 'The generator'], [2], 1],
        ]),
        mappingType: 3,
      },
    ],
  },
};

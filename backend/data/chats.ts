import { accounts } from './accounts.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Team ids, which can't be looked up by name: before the first chat, a team may be renamed or deleted. */
const OFFSHORE_CREW = 1;
const BLADE_REPAIR = 3;

interface Content {
  type?: string;
  messageText?: string;
  /** A file of this back end, by its place under "assets". */
  imageUrl?: string;
  metaData?: object;
}

/** One message: who wrote it, and its text or other content. `isNextDay` begins a new day. */
type Line = [userName: string, content: string | Content, isNextDay?: true];

const lesson: Content = {
  messageText: 'I found this course helpful. Have a look.',
  metaData: {
    actionContext: 2,
    contextId: 1401,
    actionUrl: '',
    contextMeta: {
      title: 'Blade repair from the ground up',
      description: 'From the first crack to the last coat',
      thumbnail: '{origin}/assets/covers/tools-1401.svg',
      moduleType: 1,
    },
  },
};

const milaAndKofi: Line[] = [
  ['kofi', 'Hi Mila, are you on the early boat tomorrow?'],
  ['mila', 'Yes, 05:40. You too?'],
  ['kofi', 'Sadly.'],
  ['mila', 'I bring coffee, you bring the torque wrench.'],
  ['kofi', 'Deal. Which one, the small one?'],
  ['mila', 'The big one. We do the tower bolts first.'],
  ['kofi', 'My arms hurt already.'],
  ['mila', 'That is what the course is for: https://learn.nordwind.example/working-at-height'],
  ['kofi', 'Done last week. 82 out of 100.'],
  ['mila', 'Show-off.'],
  ['kofi', 'What did you get?'],
  ['mila', '84.'],
  ['kofi', 'Ha.'],
  ['kofi', 'Do you know where the new harnesses are?', true],
  [
    'mila',
    'Second shelf, behind the ropes. Take one with a green tag, the yellow ones wait for their check.',
  ],
  ['kofi', 'Found them. Thanks!'],
  ['mila', 'How was turbine 7?', true],
  ['kofi', 'Loud. I think it is the yaw brake, not the gearbox.'],
  ['mila', 'Did you write it down?'],
  ['kofi', 'With pictures. Jonas has them.'],
  ['mila', 'Good. He will ask about the oil as well.'],
  ['kofi', 'He did.'],
  ['mila', 'And?'],
  ['kofi', 'Clear as tea. No metal in it.'],
  ['mila', 'Then it is the brake.'],
  ['kofi', 'Told you.'],
  ['mila', 'Are you coming to the first aid evening?', true],
  ['kofi', 'If there is soup.'],
  ['mila', 'There is always soup.'],
  ['kofi', 'Then I am there.'],
  ['mila', 'We need somebody to play the injured one.'],
  ['kofi', 'I knew there was something.'],
  ['mila', 'You only have to lie down.'],
  ['kofi', 'That I can do.'],
  ['mila', 'Back on shore?', true],
  ['kofi', 'Just now. Four turbines, all fine. Look at this light:'],
  ['kofi', { type: 'image', imageUrl: 'media/turbines.jpg' }],
  ['mila', 'Beautiful! You should see how they turn from up there.'],
  ['mila', { type: 'video', imageUrl: 'media/turbine.mp4' }],
  ['kofi', 'This is the sound that I meant, by the way.'],
  ['kofi', { type: 'audio', imageUrl: 'media/note.aac' }],
  ['mila', 'That is the brake. Definitely.'],
  ['mila', lesson],
  ['kofi', 'Thanks, I start tonight.'],
  ['kofi', 'See you on the early boat.'],
];

const milaAndJonas: Line[] = [
  ['jonas', 'Mila, could you show Nadia the workshop on Thursday?'],
  ['mila', 'With pleasure. Does she have her safety shoes yet?'],
  ['jonas', 'They come tomorrow.'],
  ['mila', 'Then Thursday it is.'],
];

const crew: Line[] = [
  ['jonas', 'Morning, everybody. The boat leaves at 05:40, not at six.'],
  ['ingrid', 'Noted.'],
  ['lars', 'Waves of 1.2 metres until noon, then calm.'],
  ['wei', 'I have the resin. It needs to stay warm, so please do not sit on the box.'],
  ['kofi', 'I would never.'],
  ['mila', 'Who brings the soup?'],
  ['ingrid', 'Me. Lentils.'],
  ['jonas', { type: 'image', imageUrl: 'media/turbines.jpg' }],
  ['jonas', 'Row three is ours this week.'],
];

const repairs: Line[] = [
  ['wei', 'This week: a crack at the leading edge, 14 cm. Who wants to guess the cause?'],
  ['mila', 'Hail?'],
  ['kofi', 'A very determined seagull.'],
];

const KEY_SIGNS = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';

/** Keys as the database's clients make them: they sort by their time. */
function keyAt(time: number): string {
  let key = '';
  for (let rest = time; key.length < 8; rest = Math.floor(rest / 64)) key = KEY_SIGNS[rest % 64] + key;
  return `${key}000000000000`;
}

interface Talk {
  id: string;
  lines: Line[];
  /** When the last line was written. */
  endedAgo: number;
  /** How many of the last lines only their writers have seen. */
  unread?: number;
}

function messagesOf({ id, lines, endedAgo, unread = 0 }: Talk, idOf: (userName: string) => number) {
  const readers = [...new Set(lines.map(([userName]) => userName))];
  const end = Date.now() - endedAgo;
  const nightsAfter = (index: number) => lines.slice(index + 1).filter(([, , isNextDay]) => isNextDay).length;
  const messages = lines.map(([userName, content], index) => {
    const left = lines.length - 1 - index;
    const sentOn = end - left * 2 * MINUTE - nightsAfter(index) * DAY;
    const { type = 'text', ...rest } = typeof content === 'string' ? { messageText: content } : content;
    const readBy = readers
      .filter((reader) => reader !== userName && left >= unread)
      .map((reader) => [keyAt(sentOn + idOf(reader)), { userId: idOf(reader), seenOn: sentOn + MINUTE }]);
    const message = {
      messageText: '',
      sentBy: idOf(userName),
      status: left >= unread ? 'D' : 'S',
      conversationId: id,
      sentOn,
      messageId: `${id}-${index}`,
      type,
      imageUrl: '',
      uploadStatus: type === 'text' ? '' : 2,
      readBy: Object.fromEntries(readBy),
      ...rest,
    };
    return [keyAt(sentOn), message];
  });
  return { messageDetails: { messages: Object.fromEntries(messages) } };
}

/** What the chat's database holds at first. */
export function seedChats(): unknown {
  const idOf = (userName: string) => accounts.now.find((one) => one.userName === userName)!.userId;
  const between = (...people: string[]) =>
    `conv_private_${people
      .map(idOf)
      .sort((left, right) => left - right)
      .join('_')}`;
  const talks: Talk[] = [
    { id: between('mila', 'kofi'), lines: milaAndKofi, endedAgo: 12 * MINUTE, unread: 2 },
    { id: between('mila', 'jonas'), lines: milaAndJonas, endedAgo: 2 * DAY },
    { id: `conv_team_${OFFSHORE_CREW}`, lines: crew, endedAgo: 3 * HOUR, unread: 2 },
    { id: `conv_team_${BLADE_REPAIR}`, lines: repairs, endedAgo: 8 * DAY },
  ];
  const listOf = (userName: string, others: string[]) => [
    idOf(userName),
    {
      conversations: Object.fromEntries(
        others.map((other, index) => [keyAt(Date.now() - 30 * DAY + index), between(userName, other)]),
      ),
    },
  ];
  return {
    nordwind: {
      users: Object.fromEntries([
        listOf('mila', ['kofi', 'jonas']),
        listOf('kofi', ['mila']),
        listOf('jonas', ['mila']),
      ]),
      conversation: Object.fromEntries(talks.map((talk) => [talk.id, messagesOf(talk, idOf)])),
    },
  };
}

import { mix } from '../learning.ts';
import { newId, seeded } from '../seeded.ts';
import { attachmentRecord } from './attachments.ts';
import { modules } from './catalogue.ts';
import { commentTexts, places, postTexts, replyTexts, stories, things } from './feedTexts.ts';
import { skills } from './skills.ts';
import { MemberStatus, teams } from './teams.ts';

export interface Comment {
  commentId: number;
  userId: number;
  textComment: string;
  videoComment?: string;
  audioComment?: string;
  createdOn: string;
  updatedOn?: string;
  replyToCommentId: number;
  commentAttachments: { attachmentId: number; [field: string]: unknown }[];
}

export interface Post {
  buzzPostId: number;
  buzzType: number;
  userId: number;
  status: number;
  buzzPostShareType: number;
  /** The skill, team, module or program that it was written for. */
  buzzPostContextId?: number;
  /** The people that it was written for, by their ids. */
  audiences?: number[];
  buzzPostContent: string;
  buzzPostMetaData: string;
  attachments?: { attachmentId: number; [field: string]: unknown }[];
  createdOn: string;
  viewCount?: number;
  /** Ids of the people who have opened the post. */
  readerIds?: number[];
  comments: Comment[];
}

/** The status of a post that only its author sees. */
export const DRAFT = 1;

export const ShareType = {
  PROGRAM: 1,
  AUDIENCE: 2,
  SKILL: 3,
  TEAM: 4,
  ALL: 5,
  PEOPLE: 6,
  MODULE: 7,
} as const;

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();

export const newComment = (userId: number, textComment: string, more: Partial<Comment> = {}): Comment => ({
  commentId: newId(),
  userId,
  textComment,
  createdOn: new Date().toISOString(),
  replyToCommentId: 0,
  commentAttachments: [],
  ...more,
});

const lessons = [
  'fractions that look worse than they are',
  'a poem by heart, any poem',
  'maps of the harbour',
  'where rain comes from',
  'percentages, with cake',
  'letters to the town council',
  'magnets and a compass',
  'the year 1789',
  'triangles, and why bridges like them',
  'a play in three acts',
  'volcanoes',
  'how to ask a good question',
];

/** A video, embedded and centred by an editor. */
const trailer =
  '<p style="text-align: center;"><iframe src="{origin}/web/youtube/embed/blade-repair" width="560" height="315" title="Blade repair in twenty seconds"></iframe></p>';

/** Texts that begin with a tag are formatted. */
type Row = [userId: number, buzzType: number, hours: number, text: string, ...comments: [number, string][]];

const rows: Row[] = [
  [
    102,
    1,
    3,
    'We brought both boats home before the storm. Thank you all for the early start!',
    [112, 'And for the soup.'],
    [101, 'What a morning. I took pictures from the nacelle.'],
  ],
  [
    103,
    1,
    27,
    'New: blade repair from the ground up. Tell me what you miss in it.',
    [115, 'More about resin!'],
  ],
  [112, 2, 50, 'Could we keep a second set of harnesses on the transfer boat?'],
  [103, 3, 100, 'Why we look at small cracks twice: they cost more energy than a whole day without wind.'],
  [
    302,
    1,
    20,
    'Forty guests from the night train, and everybody had tea in their hands within ten minutes. Thank you!',
    [303, 'The lemon cake went first.'],
  ],
  [302, 1, 70, 'The new menu is on the board in the kitchen. Try the soup before you recommend it.'],
  [
    402,
    1,
    6,
    'The homework for Friday: exercises 3 to 5, and one question of your own.',
    [401, 'Does the volcano count as a question?'],
    [402, 'Only if you clean up after it.'],
  ],
  ...lessons.map((topic, week): Row => [402, 1, 30 + week * 168, `Next week in class 8b: ${topic}.`]),
  [103, 1, 28, `<p><strong>A blade gets well again.</strong> Have a look before Thursday:</p>${trailer}`],
];

const chosenPosts = () =>
  rows.map(
    ([userId, buzzType, hours, text, ...comments], index): Post => ({
      buzzPostId: 501 + index,
      buzzType,
      userId,
      status: 2,
      buzzPostShareType: ShareType.ALL,
      buzzPostContent: text.startsWith('<') ? text : `<p>${text}</p>`,
      buzzPostMetaData: '',
      createdOn: hoursAgo(hours),
      viewCount: 14 + mix(index),
      comments: comments.map(([author, comment], at) =>
        newComment(author, comment, { createdOn: hoursAgo(hours - at - 1) }),
      ),
    }),
  );

const authors = [101, 102, 103, 112, 113, 114, 115, 116, 117, 120, 119];
const pick = <Entry>(list: readonly Entry[], number: number): Entry => list[number % list.length];

const { ALL, SKILL, TEAM, MODULE, PROGRAM } = ShareType;
const shareTypes = [ALL, SKILL, ALL, TEAM, ALL, MODULE, SKILL, ALL, PROGRAM, TEAM];

const ownSkills = skills.filter(({ dbPointer }) => dbPointer === 'Nordwind');
const ownModules = modules.filter(
  ({ skillId, isSampler, isClosed, versionOf }) =>
    ownSkills.some((skill) => skill.skillId === skillId) && !isSampler && !isClosed && !versionOf,
);

function contextOf(shareType: number, index: number): number {
  if (shareType === SKILL) return pick(ownSkills, Math.floor(index / 4)).skillId;
  if (shareType === TEAM) return pick(teams.now.slice(0, 4), Math.floor(index / 6)).teamId;
  if (shareType === MODULE) return pick(ownModules.slice(0, 6), Math.floor(index / 10)).moduleId;
  return shareType === PROGRAM ? 1 : 0;
}

/** Posts in a team come only from its members. */
function authorOf(shareType: number, contextId: number, index: number): number {
  const team = shareType === TEAM && teams.now.find(({ teamId }) => teamId === contextId);
  if (!team) return pick(authors, index * 3);
  const members = team.members.filter(({ status }) => status === MemberStatus.ENROLLED);
  return pick(members, index).userId;
}

/** The content of a post: most have just text, some also files, links and the like. */
function contentOf(index: number): Pick<Post, 'buzzPostContent' | 'buzzPostMetaData' | 'attachments'> {
  const text = pick(postTexts, index)
    .replace('{place}', pick(places, index))
    .replace('{thing}', pick(things, index));
  const content = { buzzPostContent: text, buzzPostMetaData: '' };
  const files = (...ids: number[]) => ({ ...content, attachments: ids.map(attachmentRecord) });
  switch (index % 12) {
    case 1:
      return files(7003);
    case 3: {
      const [heading, motif, story] = pick(stories, Math.floor(index / 12));
      const cover = `{origin}/assets/covers/${motif}-${index}.svg`;
      return {
        ...content,
        buzzPostContent: `<h3>${heading}</h3><p>${story}</p><p><img src="${cover}" alt="${heading}"></p>`,
      };
    }
    case 4:
      return files(7004);
    case 6:
      return files(7003, 7001, 7004);
    case 7:
      return { ...content, buzzPostContent: `${text}\nMore about it: https://example.org/wind/${index}` };
    case 8: {
      const module = pick(ownModules, index);
      const shared = {
        actionContext: 2,
        contextId: module.moduleId,
        actionUrl: '',
        contextMeta: {
          title: module.name,
          description: module.description,
          thumbnail: `{origin}/assets/covers/${module.motif}-${module.moduleId}.svg`,
          moduleType: module.moduleType,
        },
      };
      return { ...content, buzzPostMetaData: JSON.stringify(shared) };
    }
    case 9:
      return files(index % 24 === 9 ? 7001 : 7005);
    case 10:
      return index % 24 === 10
        ? {
            ...content,
            buzzPostContent: `<p>${text}</p><iframe src="{origin}/assets/media/turbine.mp4" title="Film"></iframe>`,
          }
        : content;
    default:
      return content;
  }
}

function commentsOf(index: number, hours: number): Comment[] {
  const comments: Comment[] = [];
  let replies = 0;
  for (let number = 0; number < (index * 5) % 9; number++) {
    const age = hours * (1 - (number + 1) / 12);
    const comment = newComment(pick(authors, index + number * 3 + 1), pick(commentTexts, index + number), {
      createdOn: hoursAgo(age),
    });
    if (number === 2) comment.commentAttachments = [attachmentRecord(7003)];
    if (number === 4) comment.audioComment = '{origin}/assets/media/note.aac';
    comments.push(comment);
    for (let reply = 0; reply < (index + number) % 3; reply++) {
      comments.push(
        newComment(pick(authors, index + reply), pick(replyTexts, index + replies++), {
          createdOn: hoursAgo(age * 0.9),
          replyToCommentId: comment.commentId,
        }),
      );
    }
  }
  return comments;
}

const COUNT = 320;

/** Enough posts to scroll for a while. Every kind of content appears among the first. */
function everydayPosts(): Post[] {
  return Array.from({ length: COUNT }, (_, index): Post => {
    const hours = 5 + index * 4 + (index * index) / 40;
    const buzzPostShareType = pick(shareTypes, index);
    const buzzPostContextId = contextOf(buzzPostShareType, index);
    const comments = commentsOf(index, hours);
    return {
      buzzPostId: 1001 + index,
      buzzType: index % 8 === 5 ? 2 : index % 16 === 11 ? 3 : 1,
      userId: authorOf(buzzPostShareType, buzzPostContextId, index),
      status: 2,
      buzzPostShareType,
      buzzPostContextId,
      ...contentOf(index),
      createdOn: hoursAgo(hours),
      // Whoever comments on a post has viewed it.
      viewCount: comments.length + 5 + mix(index),
      comments,
    };
  });
}

/** All posts. At the start, only one organisation has some. */
export const posts = seeded(() => [...chosenPosts(), ...everydayPosts()]);

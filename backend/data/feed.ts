import { newId, seeded } from '../seeded.ts';

export interface Comment {
  commentId: number;
  userId: number;
  textComment: string;
  createdOn: string;
  replyToCommentId: number;
  commentAttachments: { attachmentId: number; fileName: string; size: number }[];
}

export interface Post {
  buzzPostId: number;
  buzzType: number;
  userId: number;
  /** 1 for a draft, which only its author sees. */
  status: number;
  buzzPostShareType: number;
  buzzPostContent: string;
  buzzPostMetaData: string;
  createdOn: string;
  comments: Comment[];
}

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
];

/** The feed of the organisation that has one. */
export const posts = seeded(() =>
  rows.map(
    ([userId, buzzType, hours, text, ...comments], index): Post => ({
      buzzPostId: 501 + index,
      buzzType,
      userId,
      status: 2,
      buzzPostShareType: 5,
      buzzPostContent: `<p>${text}</p>`,
      buzzPostMetaData: '',
      createdOn: hoursAgo(hours),
      comments: comments.map(([author, comment], at) =>
        newComment(author, comment, { createdOn: hoursAgo(hours - at - 1) }),
      ),
    }),
  ),
);

export const teams = [
  { teamId: 1, teamName: 'Offshore crew North', memberIds: [101, 102, 112, 113, 114, 115] },
  { teamId: 2, teamName: 'Trainers', memberIds: [102, 103] },
];

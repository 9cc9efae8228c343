import { expect, it } from 'vitest';
import { type ChannelMessage, createChannelClient } from './channels';

it('delivers to subscribers, tells who is here and pages through the history', async () => {
  const keys = { subscribeKey: 's', publishKey: 'p' };
  const teacher = createChannelClient({ ...keys, uuid: 'teacher' });
  const learner = createChannelClient({ ...keys, uuid: 7 });
  const heard: ChannelMessage[] = [];
  learner.addListener((message) => heard.push(message));
  learner.subscribe({ channels: ['class'] });
  await learner.setState({ channels: ['class'], state: { isTeacher: false } });

  for (let count = 1; count <= 150; count++) await teacher.publish({ channel: 'class', message: { count } });
  await teacher.publish({ channel: 'class', message: 'passing', storeInHistory: false });
  await teacher.publish({ channel: 'other', message: 'elsewhere' });
  expect(heard).toHaveLength(151);
  expect(heard[0]).toEqual({ channel: 'class', message: { count: 1 }, publisher: 'teacher' });

  expect((await teacher.hereNow({ channels: ['class'] })).channels.class.occupants).toEqual([
    { uuid: '7', state: { isTeacher: false } },
  ]);

  const newest = await teacher.history({ channel: 'class' });
  const older = await teacher.history({ channel: 'class', start: newest.startTimeToken });
  expect(newest.messages.map(({ entry }) => entry.count)).toEqual(
    Array.from({ length: 100 }, (_, i) => i + 51),
  );
  expect(older.messages).toHaveLength(50);

  learner.stop();
  await teacher.publish({ channel: 'class', message: 'late' });
  expect(heard).toHaveLength(151);
});

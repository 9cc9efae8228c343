// Runs in the browser: the teacher's side of a live class.
import {
  type BacklogPayload,
  type ChatMessagePayload,
  type ClassMessage,
  type ClassPerson,
  RoomType,
} from '../../src/live/classMessages.ts';
import { LiveModule, SocketOperations } from '../../src/live/LiveModule.ts';
import {
  classChannel,
  instructorChannel,
  organisationChannel,
  participantId,
} from '../../src/live/signalling/channelNames.ts';
import { MessagePool, splitMessage } from '../../src/live/signalling/longMessages.ts';
import { type SessionStream, VideoPeers } from '../../src/platform/videoPeers.ts';
import { PageChannels } from './pageChannels.ts';
import { type Point, WritingSurface } from './writingSurface.ts';

interface Details {
  dbPointer: string;
  sessionId: number;
  userName: string;
  displayName: string;
  activities: { moduleId: number; activityId: number; name: string }[];
  invitation: string;
  invitationInBrowser: string;
  avSessionId: string;
  avToken: string;
  avRoom: string;
  mediaServer: string;
}

const details = (window as unknown as { liveClass: Details }).liveClass;
const {
  dbPointer,
  sessionId,
  userName,
  displayName,
  activities,
  invitation,
  avSessionId,
  avToken,
  avRoom,
  mediaServer,
} = details;
const action = LiveModule.SocketOperations;
const channel = classChannel(dbPointer, sessionId);
const organisation = organisationChannel(dbPointer);
const questions = instructorChannel(dbPointer);
const own: ClassPerson = { userName, displayName, socketId: participantId(dbPointer, userName) };

const channels = new PageChannels(own.socketId, [
  channel,
  organisation,
  questions,
  own.socketId,
  avSessionId,
]);
const find = <Type extends HTMLElement = HTMLButtonElement>(id: string) =>
  document.getElementById(id) as Type;
const people = new Map<string, ClassPerson>();
/** Who has raised a hand, until the teacher writes to them. */
const hands = new Set<string>();
const heardMessages = new Set<string>();
const state = { isChatBlocked: false, areMicsDisabled: false, areCamerasOn: false, startTimeToken: '0' };

async function say(
  message: ClassMessage | { action: number; [field: string]: unknown },
  to = channel,
  isStored = false,
) {
  for (const piece of splitMessage(channel, message)) await channels.publish(to, piece, isStored);
}

const backlog = (): BacklogPayload => ({
  action: action.SENDBACKLOG,
  teacher: own,
  avSessionId,
  ...state,
});
const announce = (to = organisation) =>
  say({ action: SocketOperations.JOIN_SESSION, session: { id: sessionId } }, to);

function addLine(listId: string, text: string) {
  const line = document.createElement('li');
  const words = document.createElement('span');
  words.textContent = text;
  line.append(words);
  find(listId).append(line);
  return line;
}

/** One line for each learner: how sound and picture arrive, and whether a hand is up. */
function showPerson(person: ClassPerson, note = '') {
  let line = document.querySelector<HTMLElement>(`[data-person="${CSS.escape(person.userName)}"]`);
  if (!line) {
    line = addLine('people', '');
    line.dataset.person = person.userName;
    find<HTMLSelectElement>('to').add(new Option(person.displayName, person.userName));
  }
  const question = hands.has(person.userName) ? ' has a question ✋' : '';
  line.querySelector('span')!.textContent = `${person.displayName}${question}${note && ` (${note})`}`;
}

function hear(message: any, source: string, from: string) {
  if (from === avSessionId) {
    peers.receive(source, message);
    return;
  }
  if (from === questions) {
    if (message.isSessionLive) void announce(source);
    return;
  }
  const person = [...people.values()].find(({ socketId }) => socketId === source);
  if (message.action === action.REQUESTBACKLOGFORMOBILE) void say(backlog(), source);
  else if (message.action === action.SENDJOINDETAILS) {
    people.set(message.user.userName, message.user);
    showPerson(message.user);
    void say({ action: action.REQUESTPARTICIPANTINFO }, source);
  } else if (message.action === action.SENDPARTICIPANTINFO) {
    // After a reload, this page gets to know its learners here.
    const known = person ?? {
      userName: message.userName,
      displayName: message.displayName,
      socketId: source,
    };
    people.set(known.userName, known);
    showPerson(known, message.stats.streamStateText);
  } else if (message.action === action.RAISEHAND && person) {
    hands.add(person.userName);
    showPerson(person);
  } else if (message.action === action.SENDCHATMESSAGE) {
    const { author, message: text, messageId } = (message as ChatMessagePayload).chatMessage;
    // Learners send a message again if no reply confirmed that it had arrived.
    if (heardMessages.has(messageId)) return;
    heardMessages.add(messageId);
    const isPrivate = message.roomType === RoomType.PRIVATE;
    addLine('messages', `${author.displayName}${isPrivate ? ' (to you)' : ''}: ${text}`);
  } else if (message.action === action.ACTIVITY_SUBMISSION_MESSAGE_FROM_LEARNER) {
    addLine('messages', 'Somebody has handed in the activity.');
  }
}

/** A switch that stays pressed for as long as something is on. */
function toggle(id: string, change: (isOn: boolean) => unknown) {
  find(id).onclick = async () => {
    const isOn = find(id).getAttribute('aria-pressed') !== 'true';
    if ((await change(isOn)) !== false) find(id).setAttribute('aria-pressed', String(isOn));
  };
}

// Sound and picture
const peers: VideoPeers = new VideoPeers({
  ownId: own.socketId,
  token: avToken,
  send: (message) => channels.publish(avSessionId, message),
  createConnection: () => new RTCPeerConnection(),
  server: mediaServer ? { address: mediaServer, room: avRoom } : undefined,
  admits: async (token, clientId) => {
    const body = JSON.stringify({ token, sessionId: avSessionId, clientId });
    return (await fetch('/web/live-class/video-token', { method: 'POST', body })).json();
  },
  onStreamCreated: ({ streamId, hasVideo }: SessionStream) =>
    peers.want(streamId, { audio: true, video: hasVideo }),
  onStreamDestroyed: ({ streamId }) => document.getElementById(streamId)?.remove(),
  onStreamChanged: () => {},
  onMedia: (streamId, media) => {
    document.getElementById(streamId)?.remove();
    const sound = document.createElement('video');
    Object.assign(sound, { id: streamId, srcObject: media, autoplay: true });
    find('sounds').append(sound);
  },
});

function publishing(streamId: string, kind: string, capture: () => Promise<MediaStream>) {
  let media: MediaStream | undefined;
  return async (isOn: boolean) => {
    if (!isOn) {
      peers.unpublish(streamId);
      for (const track of media?.getTracks() ?? []) track.stop();
      return;
    }
    try {
      media = await capture();
    } catch {
      // The teacher has cancelled, or refused access to the camera or the screen.
      return false;
    }
    if (kind === 'WebCam') find<HTMLVideoElement>('picture').srcObject = media;
    const [picture] = media.getVideoTracks();
    const { width = 0, height = 0 } = picture?.getSettings() ?? {};
    const hasAudio = media.getAudioTracks().length > 0;
    peers.publish(streamId, media, {
      name: `Instructor~~${kind}~~${userName}~~${displayName}`,
      hasAudio,
      hasVideo: Boolean(picture),
      width,
      height,
    });
    picture?.addEventListener('ended', () => find(kind === 'WebCam' ? 'webcam' : 'screen').click());
  };
}
toggle(
  'webcam',
  publishing('teacher-webcam', 'WebCam', () =>
    navigator.mediaDevices.getUserMedia({ audio: true, video: { width: 320, height: 240 } }),
  ),
);
toggle(
  'screen',
  publishing('teacher-screen', 'ScreenShare', () => navigator.mediaDevices.getDisplayMedia()),
);
toggle('mute', (isOn) => peers.change('teacher-webcam', { hasAudio: !isOn }));

// The learners
toggle('mics', (isDisabled) => {
  state.areMicsDisabled = isDisabled;
  return say({ action: action.STUDENTMICACTIVATION, isDisabled });
});
toggle('cameras', (isOn) => {
  state.areCamerasOn = isOn;
  return say({ action: action.STUDENTVIDEOABROADCAST, isOn });
});
toggle('chat', (isBlocked) => {
  state.isChatBlocked = isBlocked;
  return say({ action: action.BLOCKORUNBLOCKCHAT, isBlocked });
});
find<HTMLFormElement>('write').onsubmit = (event) => {
  event.preventDefault();
  const field = find<HTMLInputElement>('text');
  const person = people.get(find<HTMLSelectElement>('to').value);
  const time = Date.now();
  const message: ChatMessagePayload = {
    action: action.SENDCHATMESSAGE,
    chatRoomId: person ? `${userName},${person.userName}` : 'PUBLIC',
    roomType: person ? RoomType.PRIVATE : RoomType.PUBLIC,
    chatMessage: {
      message: field.value,
      messageId: `${userName}${time}`,
      time,
      messageType: 1,
      isSelf: true,
      author: own,
    },
    roomOwner: { userName },
    sessionId,
  };
  void say(message, person?.socketId, !person);
  if (person && hands.delete(person.userName)) showPerson(person);
  addLine('messages', `You${person ? ` to ${person.displayName}` : ''}: ${field.value}`);
  field.value = '';
};

for (const { name, activityId } of activities) {
  find<HTMLSelectElement>('activity').add(new Option(name, String(activityId)));
}
find('launch').onclick = async () => {
  const chosen = Number(find<HTMLSelectElement>('activity').value);
  const { moduleId, activityId, name } = activities.find((one) => one.activityId === chosen)!;
  await fetch(`${window.location.pathname}/launch`, { method: 'POST', body: JSON.stringify({ moduleId }) });
  const message = { moduleId, activityData: { activityId, activityTypeName: 'Quiz', name } };
  void say({ action: action.ACTIVITY_LAUNCH_MESSAGE, liveSessionId: sessionId, message }, organisation);
};

// The whiteboard
const canvas = find<HTMLCanvasElement>('board');
const surface = new WritingSurface(canvas);
canvas.onpointerdown = (event) => {
  const stroke: Point[] = [surface.pointAt(event)];
  canvas.setPointerCapture(event.pointerId);
  surface.add(stroke);
  canvas.onpointermove = (next) => {
    stroke.push(surface.pointAt(next));
    surface.draw();
  };
  canvas.onpointerup = () => {
    canvas.onpointermove = null;
    canvas.onpointerup = null;
    void channels.publish(channel, { action: action.ADDOBJECT, points: stroke }, true);
  };
};
find('clear').onclick = () => {
  surface.clear();
  void channels.publish(channel, { action: action.ERASEOBJECT }, true);
};

const announceEnd = () => say({ action: SocketOperations.END_SESSION, sessionId }, organisation);
addEventListener('pagehide', () => void announceEnd());
find('end').onclick = async () => {
  await say({ action: action.ENDSESSION, sessionId }, channel, true);
  await announceEnd();
  await peers.close();
  channels.leave();
  document.querySelector('main')!.innerHTML = '<h1>Your class is over</h1>';
};

Object.assign(find<HTMLAnchorElement>('invitation'), { href: invitation, textContent: invitation });
find<HTMLAnchorElement>('invitation-in-browser').href = details.invitationInBrowser;
const pool = new MessagePool();
state.startTimeToken = await channels.listen((message, source, from) => {
  const whole = pool.take({ message, source, channel: from });
  if (whole) hear(whole.message, source, from);
});
await channels.setState(channel, { isTeacher: true });
peers.greet();
// For learners who were in the class before this page was reloaded.
await say(backlog());
await say({ action: action.REQUESTPARTICIPANTINFO });
await announce();
document.body.dataset.ready = 'true';

import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { WebPage, type WebPageHandle } from '../../ui/WebPage';
import type { ClassPerson } from '../classMessages';
import { LiveModule } from '../LiveModule';
import { readPerson } from './readClassMessage';

const LEAVE = 'korval_logout_attendee';
/** In milliseconds. The learner can leave after it, even if the page hasn't replied. */
const REPLY_TIMEOUT = 2000;

export interface ClassWhiteboardHandle {
  /** Notifies the page that the learner wants to leave; `onLeave` follows. */
  askToLeave(): void;
}

interface ClassWhiteboardProps {
  ref?: Ref<ClassWhiteboardHandle>;
  url: string;
  accessToken: string;
  sessionId: number | string;
  dbPointer: string;
  onReady: () => void;
  onTechSupports: (people: ClassPerson[]) => void;
  onConcluded: () => void;
  onLeave: () => void;
}

/** The page on which the teacher writes. */
export function ClassWhiteboard(props: ClassWhiteboardProps) {
  const { url, accessToken, sessionId, dbPointer, onLeave } = props;
  const [isReady, setReady] = useState(false);
  const page = useRef<WebPageHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout> | undefined>(undefined);

  const leave = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
    onLeave();
  };
  useImperativeHandle(props.ref, () => ({
    askToLeave: () => {
      if (!isReady) leave();
      else if (!timer.current) {
        page.current?.postMessage(JSON.stringify({ type: LEAVE }));
        timer.current = setTimeout(leave, REPLY_TIMEOUT);
      }
    },
  }));

  const handleMessage = (text: string) => {
    const { type, techSupports } = parseJson<any>(text) ?? {};
    if (type === 'korval_live_init_complete') {
      setReady(true);
      props.onReady();
    } else if (type === 'korval_get_techSupports' && Array.isArray(techSupports)) {
      props.onTechSupports(techSupports.flatMap((person) => readPerson(person) ?? []));
    } else if (type === LiveModule.EventType.LOG_OUT) props.onConcluded();
    else if (type === LEAVE && timer.current) leave();
  };

  return (
    <WebPage
      ref={page}
      url={url}
      session={() => JSON.stringify({ type: 'korval_live_init', accessToken, sessionId, dbPointer })}
      injectedJavaScript={AppHelper.getInjectedJavascript()}
      onMessage={handleMessage}
      onLoadStart={() => setReady(false)}
      onError={() => setReady(false)}
      allowsAutoplay
      bounces={false}
      isScrollEnabled={false}
      errorText={CurrentLanguage.Language.common.alert.somethingWentWrong}
      testID="class-whiteboard"
    />
  );
}

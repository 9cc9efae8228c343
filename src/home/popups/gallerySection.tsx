import { type ComponentType, type Ref, type RefObject, useImperativeHandle, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { showSnackbar } from '../../core/notices';
import { K12User } from '../../models/user/K12User';
import { AppButton } from '../../ui/AppButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { AppSwitchModal } from './AppSwitchModal';
import { BlockerModal } from './BlockerModal';
import { ClassroomLiveSessionProviderModal } from './ClassroomLiveSessionProviderModal';
import { CoachMark } from './CoachMark';
import { EnrolledReporteesModal } from './EnrolledReporteesModal';
import { ESignatureConsentModal } from './ESignatureConsentModal';
import { FeedbackSurveyModal } from './FeedbackSurveyModal';
import { InvalidNotificationModal } from './InvalidNotificationModal';
import { LanguagePickerModal } from './LanguagePickerModal';
import { LapseHistoryItemModal } from './LapseHistoryItemModal';
import { MandatoryStandAloneSurveyListModal } from './MandatoryStandAloneSurveyListModal';
import { SurveyFeedbackContextTypes } from './surveyMessage';

const say = (text: string) => showSnackbar({ text });
const navigation = { navigate: say, replace: say };

const consentText =
  '<p>Your team lead sees which courses you have completed.</p><ul><li>Answers stay between you and your ' +
  'trainer.</li><li>You can ask for a copy at any time.</li></ul>';

/** The consent opens by itself once it has a text. */
function Consent({ forwardedRef }: { forwardedRef: Ref<ModalBoxHandle> }) {
  const [data, setData] = useState<{ actionName: string; message: string } | null>(null);
  const open = () => setData({ actionName: 'How we use your learning data', message: consentText });
  useImperativeHandle(forwardedRef, () => ({ open, close: () => setData(null) }));
  return <ESignatureConsentModal data={data} />;
}

type Sample = [title: string, Popup: ComponentType<any>, props: (close: () => void) => object];

const samples: Sample[] = [
  ['Consent', Consent, () => ({})],
  [
    'Feedback survey',
    FeedbackSurveyModal,
    (onClose) => ({
      onClose,
      pendingSurveys: [
        {
          contextType: SurveyFeedbackContextTypes.PROGRAM,
          teacherName: 'Mr Okafor',
          feedbackName: 'Spring project',
          launchedDate: '2026-03-05',
        },
      ],
    }),
  ],
  [
    'Delivery lapse',
    LapseHistoryItemModal,
    (onClose) => ({
      onClose,
      data: { title: 'A parcel was left at the gate', description: 'Please hand parcels over at the door.' },
    }),
  ],
  ['Blocker', BlockerModal, (close) => ({ onModalOpened: () => setTimeout(close, 3000) })],
  [
    'Mandatory surveys',
    MandatoryStandAloneSurveyListModal,
    (onClose) => ({ onClose, mandatoryStandaloneSurveys: [] }),
  ],
  ['Language', LanguagePickerModal, (onClose) => ({ onClose })],
  [
    'New reportees',
    EnrolledReporteesModal,
    (onClose) => ({ onClose, eventData: { mappedOn: '2026-03-05T09:00:00+05:30' } }),
  ],
  ['Invalid notification', InvalidNotificationModal, (onClose) => ({ onClose })],
  [
    'Classroom session elsewhere',
    ClassroomLiveSessionProviderModal,
    (onClose) => ({ onClose, getSessionId: () => '30' }),
  ],
  ['Move to another app', AppSwitchModal, (close) => ({ onReminderClick: close, onDownloadClick: close })],
  ['Coach mark', CoachMark, (onClose) => ({ onClose })],
];

function Sample({ sample: [title, Popup, getProps] }: { sample: Sample }) {
  const box: RefObject<ModalBoxHandle | null> = useRef(null);
  const [props] = useState(() => getProps(() => box.current?.close()));
  return (
    <>
      <AppButton buttonNeutral title={title} onPress={() => box.current?.open()} />
      <Popup forwardedRef={box} navigation={navigation} {...props} />
    </>
  );
}

/** The gallery opens without a sign-in, but some pop-ups address the user by name. */
const inventReader = () => {
  if (AppHelper.getAppUser()) return;
  AppHelper.setAppUser(new K12User({ userId: 1, firstName: 'Emma', lastName: 'Fischer' }));
};

function Popups() {
  useState(inventReader);
  return samples.map((sample) => <Sample key={sample[0]} sample={sample} />);
}

export const homePopups: GallerySection = { title: 'Pop-ups of the home screen', Content: Popups };

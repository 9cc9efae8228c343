import { type Ref, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { dateText } from '../models/dateText';
import { AppText, TextType } from '../ui/AppText';
import { AppCheckBox } from '../ui/CheckBox';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../ui/dialogs/BoxButton';
import { useOwnBox } from '../ui/dialogs/useOwnBox';
import { LoadingMask } from '../ui/LoadingMask';
import { type SignatureRecord, saveEsignModule } from './signatureRequests';

/** The text's share of the window's height. If that leaves too little room, the whole sheet scrolls. */
const TEXT_SHARE = 0.32;

interface EsignatureModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  eSignDetails: SignatureRecord | false;
  moduleType: string;
  moduleId: number;
  /** Called when the sheet closes, with or without a signature. */
  cancelOnPress: () => void;
  /** Called once the server has the signature. */
  onSave: () => void;
}

interface FormProps extends Pick<EsignatureModalProps, 'eSignDetails'> {
  isSaving: boolean;
  onCancel: () => void;
  onSign: (signedOn: string) => void;
}

const Entry = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.entry}>
    <AppText type={TextType.XSNORMAL} style={styles.label}>
      {label}
    </AppText>
    <AppText numberOfLines={1} style={styles.value}>
      {value}
    </AppText>
  </View>
);

function SigningForm({ eSignDetails, isSaving, onCancel, onSign }: FormProps) {
  /** When the learner ticked the box; null while it is not ticked. */
  const [signedOn, setSignedOn] = useState<string | null>(null);
  const { common, filter, module } = CurrentLanguage.Language;
  const { height } = useWindowDimensions();
  const { message, userFullName } = eSignDetails || {};
  if (isSaving) return <LoadingMask />;
  return (
    <ScrollView contentContainerStyle={styles.form}>
      <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
        {module.eSignature}
      </AppText>
      <ScrollView nestedScrollEnabled style={[styles.message, { flexBasis: height * TEXT_SHARE }]}>
        <AppText style={styles.text}>{message}</AppText>
      </ScrollView>
      <AppCheckBox
        isChecked={signedOn !== null}
        onPress={(isTicked) => setSignedOn(isTicked ? null : new Date().toISOString())}
        checkBoxColor={CurrentTheme.Theme.PRIMARYCOLOR}
        rightText={common.iAgreeText}
        testID="esign-agree"
      />
      <Entry label={filter.name} value={(signedOn && userFullName) || ''} />
      <Entry label={module.dateAndTimeText} value={dateText(signedOn, 'DD MMMM YYYY, hh:mm:ss A')} />
      <View style={styles.buttons}>
        <BoxButton
          look="outlined"
          title={module.cancelText}
          onPress={onCancel}
          touchableStyle={styles.button}
          testID="esign-cancel"
        />
        <BoxButton
          title={common.saveText}
          disabled={!signedOn}
          onPress={() => signedOn && onSign(signedOn)}
          touchableStyle={styles.button}
          testID="esign-save"
        />
      </View>
    </ScrollView>
  );
}

/** Asks the learner to sign a text by ticking a box, which is unticked each time the sheet opens. */
export function EsignatureModal(props: EsignatureModalProps) {
  const { forwardedRef, moduleId, moduleType, eSignDetails } = props;
  const [isSaving, setSaving] = useState(false);
  const box = useOwnBox(forwardedRef);
  const close = () => box.current?.close();

  const sign = async (signedOn: string) => {
    setSaving(true);
    try {
      await saveEsignModule(moduleId, moduleType, signedOn);
      // A module that needs a signature is finished only now.
      fireRefreshEvents('closedModule');
      props.onSave();
      close();
    } catch {
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
    setSaving(false);
  };

  return (
    <AppModalBox
      ref={box}
      backButtonClose={!isSaving}
      onClosed={props.cancelOnPress}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <SigningForm
        eSignDetails={eSignDetails}
        isSaving={isSaving}
        onCancel={close}
        onSign={(signedOn) => void sign(signedOn)}
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 520, height: '80%', maxHeight: 640 },
  form: { flexGrow: 1, padding: 20, gap: 14 },
  title: { color: Theme.TEXTCOLOR },
  message: { flexGrow: 1, flexShrink: 0, padding: 12, borderRadius: 8, backgroundColor: Theme.PALEGREYTWO },
  text: { color: Theme.TEXTCOLOR },
  entry: { gap: 4 },
  label: { color: Theme.TEXTCOLORTWO },
  value: {
    minHeight: 40,
    paddingVertical: 9,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.GREY12,
    fontStyle: 'italic',
    color: Theme.TEXTCOLOR,
  },
  buttons: { ...boxButtonRow, justifyContent: 'flex-end' },
  button: { minWidth: 100, maxWidth: '100%' },
});

import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { AppText, TextType } from '../../ui/AppText';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { raisedCard } from '../../ui/raisedCard';
import type { PendingSignature } from '../signatureRequests';

interface EsignListItemProps {
  eSignDetails: PendingSignature;
  signOnPress: (item: PendingSignature) => void;
  isBusy: boolean;
}

const dayOf = (date?: string | null) => dateText(date, 'D MMM YYYY');

export function eSignModuleItemParser(item: PendingSignature) {
  const { filter, module, ojt } = CurrentLanguage.Language;
  return [
    { label: fillTerms(module.moduleName), value: item.entityName },
    { label: ojt.assignedOn, value: dayOf(item.moduleAssignedDate) },
    { label: filter.dueDate, value: dayOf(item.moduleCompletionDueDate) },
    { label: module.eSignPendingSince, value: dayOf(item.pendingSince) },
  ].filter(({ value }) => value);
}

/** A card for a module that the learner has to sign. */
export const EsignListItem = ({ eSignDetails, signOnPress, isBusy }: EsignListItemProps) => (
  <View style={styles.card}>
    {eSignModuleItemParser(eSignDetails).map(({ label, value }) => (
      <View key={label} style={styles.row}>
        <AppText type={TextType.SNORMAL} numberOfLines={3} style={styles.label}>
          {label}
        </AppText>
        <View style={styles.cell}>
          {/* A separate text: otherwise, Arabic puts the colon on the wrong side of an English name. */}
          <AppText type={TextType.SSEMIBOLD} aria-hidden style={styles.value}>
            :
          </AppText>
          <AppText type={TextType.SSEMIBOLD} numberOfLines={3} style={[styles.value, styles.text]}>
            {value}
          </AppText>
        </View>
      </View>
    ))}
    <View style={styles.button}>
      <BoxButton
        title={CurrentLanguage.Language.common.signText}
        subject={eSignDetails.entityName}
        disabled={isBusy}
        showSpinner={isBusy}
        onPress={() => signOnPress(eSignDetails)}
        testID={`esign-${eSignDetails.entityId}`}
      />
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, marginHorizontal: 15, marginTop: 15, padding: 16 },
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: Theme.PALEGREY,
  },
  label: { flex: 1.2, color: Theme.TEXTCOLORTWO },
  cell: { flex: 2, flexDirection: 'row', gap: 4 },
  value: { color: Theme.TEXT_SIGN_VALUE },
  text: { flex: 1 },
  button: { flexDirection: 'row', alignSelf: 'flex-end', width: 120, marginTop: 16 },
});

import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { dateText } from '../../models/dateText';
import { OJTType } from '../../models/evaluationKinds';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import type { OJT } from '../OJTAPIHelper';
import { OJTStatus } from '../ojtVocabulary';
import { OJTHelper } from './OJTHelper';
import type { OJTDetail } from './ojtDetails';

interface OJTActions {
  /** Called when the evaluator presses the button for the next step. */
  onPressItem: (ojt: OJT) => void;
  onReset: (ojt: OJT) => void;
  /** The only action that learners have. */
  navigateToViewLastResponse: (ojt: OJT) => void;
}

interface OJTListItemProps extends OJTActions {
  ojtItem: OJT;
  /** One of `OJTType`. */
  ojtType: string;
  /** Only read at first: afterwards, a press folds or unfolds the card. */
  shouldCollapse?: boolean;
}

function StatusTag({ status }: { status: OJTStatus }) {
  const text = OJTHelper.statusText(status);
  if (!text) return null;
  const color = OJTHelper.statusTagColor(status);
  const textColor = status === OJTStatus.NOT_STARTED ? CurrentTheme.Theme.TEXTCOLORFOUR : color;
  return (
    <View style={styles.status}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <AppText type={TextType.SNORMAL} numberOfLines={1} style={{ color: textColor }}>
        {text}
      </AppText>
    </View>
  );
}

function Hint({ text }: { text: string }) {
  const [isVisible, setVisible] = useState(false);
  return (
    <Tooltip
      isVisible={isVisible}
      onClose={() => setVisible(false)}
      text={text}
      textType={TextType.SNORMAL}
      numberOfLines={3}
      color={CurrentTheme.Theme.BLACK}
    >
      <AppImage
        fontIcon
        source={ImageAssets.information}
        size={16}
        tintColor={CurrentTheme.Theme.TEXTCOLORTHREE}
        accessibilityLabel={CurrentLanguage.Language.common.infoText}
        touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
        onPress={() => setVisible(true)}
      />
    </Tooltip>
  );
}

function Detail({ title, value, isDate, tooltipText }: OJTDetail) {
  return (
    <View style={styles.detail}>
      <View style={styles.label}>
        <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.labelText}>
          {title}
        </AppText>
        {tooltipText && <Hint text={tooltipText} />}
      </View>
      <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.value}>
        {isDate ? dateText(value, 'MMM DD, YYYY', '-') : (value ?? '')}
      </AppText>
    </View>
  );
}

interface ActionProps {
  title: string;
  /** Training and person, for screen readers: every row has the same buttons. */
  of: string;
  isDisabled: boolean;
  isBordered?: boolean;
  onPress: () => void;
  testID: string;
}

const Action = ({ title, of, isDisabled, isBordered, onPress, testID }: ActionProps) => (
  <Touchable
    accessibilityLabel={`${title}: ${of}`}
    disabled={isDisabled}
    onPress={onPress}
    testID={testID}
    style={[styles.action, isBordered && styles.bordered]}
  >
    <AppText type={TextType.SSEMIBOLD} style={isDisabled ? styles.disabledText : styles.actionText}>
      {title}
    </AppText>
  </Touchable>
);

const personOf = ({ ojtItem, ojtType }: Pick<OJTListItemProps, 'ojtItem' | 'ojtType'>) =>
  (ojtType === OJTType.CONDUCT ? ojtItem.userName : ojtItem.evaluatorName) ?? '';

function Footer({ ojtItem, ojtType, ...actions }: Omit<OJTListItemProps, 'shouldCollapse'>) {
  const { ojt } = CurrentLanguage.Language;
  const { status, toDisableAction, name, id } = ojtItem;
  const isEvaluator = ojtType === OJTType.CONDUCT;
  if (!isEvaluator && !OJTHelper.canShowActionButtonForEvaluatee(status)) return null;
  const isDisabled =
    (isEvaluator && OJTHelper.isActionButtonDisabled(status)) ||
    OJTHelper.shouldDisableActionButton(status, toDisableAction);
  const subject = [name, personOf({ ojtItem, ojtType })].filter(Boolean).join(', ');
  const title = isEvaluator ? OJTHelper.actionButtonText(status) : ojt.viewLastResponse;
  return (
    <View style={styles.footer}>
      {isEvaluator && status === OJTStatus.CONCLUDED && (
        <Action
          title={ojt.reEvaluate}
          of={subject}
          isDisabled={isDisabled}
          isBordered
          onPress={() => actions.onReset(ojtItem)}
          testID={`ojt-reset-${id}`}
        />
      )}
      {title && (
        <Action
          title={title}
          of={subject}
          isDisabled={isDisabled}
          onPress={() =>
            isEvaluator ? actions.onPressItem(ojtItem) : actions.navigateToViewLastResponse(ojtItem)
          }
          testID={`ojt-action-${id}`}
        />
      )}
    </View>
  );
}

/** One training: with whom, how far it is, and what can be done next. */
export function OJTListItem({ shouldCollapse = true, ...props }: OJTListItemProps) {
  const { ojtItem } = props;
  const [isFolded, setFolded] = useState(shouldCollapse);
  const { Theme } = CurrentTheme;
  const person = personOf(props);
  return (
    <View style={[styles.card, { borderColor: isFolded ? Theme.TAB_BAR_BORDER : Theme.PRIMARYCOLOR }]}>
      <Touchable
        accessibilityLabel={[person, OJTHelper.statusText(ojtItem.status)].filter(Boolean).join(', ')}
        aria-expanded={!isFolded}
        onPress={() => setFolded(!isFolded)}
        testID={`ojt-${ojtItem.id}`}
        style={styles.header}
      >
        <UserProfileImage
          invert
          name={person}
          size={40}
          textType={TextType.SBOLD}
          altContainerStyle={styles.avatar}
        />
        <View style={styles.names}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
            {person}
          </AppText>
          <StatusTag status={ojtItem.status} />
        </View>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.expandMoreArrow}
          size={20}
          tintColor={Theme.TEXTCOLORTHREE}
          pictureStyles={!isFolded && styles.turned}
        />
      </Touchable>
      {!isFolded && (
        <AnimatedView animation="fadeIn" duration={250} style={styles.details}>
          {OJTHelper.ojtDetailsRowBasedOnStatus(ojtItem).map((row) => (
            <Detail {...row} key={row.key} />
          ))}
        </AnimatedView>
      )}
      <Footer {...props} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const faint = (alpha: number) => ColorHelper(Theme.PRIMARYCOLOR).alpha(alpha).css();

const styles = AppStyleSheet.create({
  card: {
    marginVertical: 6,
    marginHorizontal: 16,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 10,
    backgroundColor: Theme.OJT_CARD_BG,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 12,
    backgroundColor: Theme.WHITE,
  },
  avatar: { backgroundColor: faint(0.06) },
  names: { flex: 1, gap: 2 },
  name: { color: Theme.TEXTCOLOR },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  turned: { transform: [{ rotate: '180deg' }] },
  details: { gap: 10, padding: 12 },
  detail: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 3, flexDirection: 'row', alignItems: 'center', gap: 4 },
  labelText: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  value: { flex: 5, color: Theme.TEXTCOLOR },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 12,
    paddingHorizontal: 12,
  },
  action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 4 },
  bordered: {
    minHeight: 32,
    alignSelf: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.PRIMARYCOLOR,
  },
  actionText: { color: Theme.PRIMARYCOLOR },
  disabledText: { color: faint(0.35) },
});

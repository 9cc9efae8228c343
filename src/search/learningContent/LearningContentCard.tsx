import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateHelper } from '../../core/dates/DateHelper';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { cardStyles } from '../../modules/cards/cardStyles';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { CARD_RADIUS } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { capitalizeFirstLetter, getTrimmedText } from './LearningContentHelper';
import { COMPLETED, type LearningContentItem, LearningContentType } from './LearningContentType';
import { OpeningMask } from './OpeningMask';
import { useOpening } from './useOpening';

const HEIGHT = 300 + 130 * (textScale() - 1);

export interface LearningContentCardProps {
  rowData: LearningContentItem;
  navigateToContentDetail?: (item: LearningContentItem) => unknown;
  /** Only the initial value: afterwards the card keeps its own state. */
  selected?: boolean;
  /** The card can be selected, but not opened. */
  isSelectionEnabled?: boolean;
  /** The card is in a list of selected items; its tag removes the item from it. */
  isPreview?: boolean;
  canEdit?: boolean;
  onPressSelectTag?: () => void;
}

function SkillChip({ skills = [] }: Pick<LearningContentItem, 'skills'>) {
  const name = skills[0]?.name;
  if (!name) return null;
  const others = skills.length - 1;
  return (
    <AppTag
      text={others ? getTrimmedText(name, windowSize.width / 22) : name}
      tailContent={others ? `+${others}` : ''}
      textType={TextType.XSMEDIUM}
      textStyle={cardStyles.skillText}
      ctrStyle={cardStyles.skillTag}
    />
  );
}

/** An icon with a number or text. `label` says what the number counts, for screen readers. */
function Figure({ icon, text, label }: { icon: string; text: string | number; label?: string }) {
  return (
    <View style={styles.figure}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={icon}
        size={18}
        tintColor={CurrentTheme.Theme.COREGREY2}
        accessibilityLabel={label}
      />
      <AppText type={TextType.XSNORMAL} style={styles.figureText}>
        {text}
      </AppText>
    </View>
  );
}

function SelectTag(props: LearningContentCardProps) {
  const { selected = false, isPreview, canEdit = false, onPressSelectTag } = props;
  const { name } = props.rowData;
  const [isSelected, setSelected] = useState(selected);
  const press = () => {
    onPressSelectTag?.();
    setSelected(!isSelected);
  };
  const mark = isSelected ? 'newSearchChecked' : 'newSearchUnChecked';
  return (
    <Touchable
      disabled={!canEdit}
      onPress={press}
      accessibilityRole={isPreview ? 'button' : 'checkbox'}
      aria-checked={isPreview ? undefined : isSelected}
      accessibilityLabel={isPreview ? `${CurrentLanguage.Language.common.removeText}: ${name}` : name}
      hitSlop={isPreview ? { top: 10, bottom: 10, left: 10, right: 10 } : undefined}
      style={isPreview ? styles.remove : styles.select}
    >
      <AppSVG source={isPreview ? 'newSearchRemoveIcon' : mark} width={25} height={25} />
    </Touchable>
  );
}

/** A card for a module or content item found by the new search. It can also be used to select items. */
export const LearningContentCard = memo(function LearningContentCard(props: LearningContentCardProps) {
  const { rowData, isSelectionEnabled = false } = props;
  const { type, name, providerImageUrl, skills, duration = 0, enrollments, userStatus } = rowData;
  const { isOpening, press } = useOpening(() => props.navigateToContentDetail?.(rowData));
  const isCompleted = userStatus === COMPLETED;
  const isTakenUp = userStatus !== undefined && Number(userStatus) >= 0;
  return (
    <View style={[cardStyles.card, styles.card]}>
      <Touchable
        rippleInForeground
        disabled={isSelectionEnabled || isOpening}
        onPress={press}
        style={cardStyles.press}
      >
        <View style={[cardStyles.picture, cardStyles.cover]}>
          <AppAnimatedImage
            uri={rowData.imageUrl}
            thumbnail={ImageAssets.placeholderImage}
            pictureStyles={cardStyles.image}
            containerStyle={StyleSheet.absoluteFill}
          />
          {isOpening && <OpeningMask />}
        </View>
        <View style={[cardStyles.texts, styles.details]}>
          <AppText
            type={TextType.BOLD}
            numberOfLines={2}
            lineHeight={18}
            testID="content-name"
            style={cardStyles.name}
          >
            {name}
          </AppText>
          <View style={styles.origin}>
            {providerImageUrl ? (
              <CachedImage
                source={{ uri: providerImageUrl }}
                contentPosition={LocalesHelper.isRTL() ? 'right' : 'left'}
                style={styles.provider}
                testID="provider-image"
              />
            ) : null}
            {type === LearningContentType.Artifact && (
              <AppTag
                text={capitalizeFirstLetter(fillTerms(CurrentLanguage.Language.terms.artefact))}
                textType={TextType.XSMEDIUM}
                customIcon={
                  <CachedImage source={ImageAssets.artifact} style={[styles.tagIcon, styles.white]} />
                }
                ctrStyle={styles.type}
                testID="artifact-type"
              />
            )}
          </View>
          <SkillChip skills={skills} />
          <View style={styles.figures}>
            {duration > 0 && (
              <Figure icon={ImageAssets.timeSVG} text={DateHelper.getDurationWithReadableSuffix(duration)} />
            )}
            {enrollments ? (
              <Figure
                icon={ImageAssets.users}
                text={enrollments}
                label={CurrentLanguage.Language.common.enrolledText}
              />
            ) : null}
          </View>
        </View>
      </Touchable>
      {isCompleted && (
        <AppTag
          text={CurrentLanguage.Language.common.completedText.toUpperCase()}
          textType={TextType.XXSBOLD}
          customIcon={<CachedImage source={ImageAssets.checks} style={styles.tagIcon} />}
          ctrStyle={[styles.completed, isSelectionEnabled && styles.besideSelect]}
          testID="progress-tag"
        />
      )}
      {isTakenUp && (
        <View style={[styles.status, isCompleted && styles.statusCompleted]} testID="in-progress-status" />
      )}
      {isSelectionEnabled && <SelectTag {...props} />}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { height: HEIGHT, marginVertical: 6.5, overflow: 'hidden' },
  details: { paddingHorizontal: 10, paddingTop: 8, paddingBottom: 12, gap: 6 },
  origin: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 25 },
  provider: { width: 60, height: 25, resizeMode: 'contain' },
  tagIcon: { width: 12, height: 12, resizeMode: 'contain' },
  white: { tintColor: Theme.WHITE },
  type: { height: 22, paddingVertical: 0, paddingHorizontal: 8, backgroundColor: Theme.BETA_TAG },
  figures: { flexDirection: 'row', gap: 16 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  figureText: { color: Theme.COREGREY2 },
  completed: {
    position: 'absolute',
    top: 8,
    start: 8,
    height: 22,
    paddingVertical: 0,
    paddingHorizontal: 8,
    backgroundColor: Theme.MODULE_SURVEY_COLOR,
  },
  besideSelect: { start: 40 },
  status: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 4,
    borderBottomStartRadius: CARD_RADIUS,
    borderBottomEndRadius: CARD_RADIUS,
    backgroundColor: Theme.IN_PROGRESS_TEXT,
  },
  statusCompleted: { backgroundColor: Theme.MODULE_SURVEY_COLOR },
  remove: { position: 'absolute', top: 8, start: 8, borderRadius: 13 },
  // A press anywhere on the card selects it.
  select: { ...StyleSheet.absoluteFill, alignItems: 'flex-start', padding: 8, borderRadius: CARD_RADIUS },
});

import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Module } from '../../models/module/Module';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { raisedCard } from '../../ui/raisedCard';
import { Line, Svg } from '../../ui/svg';
import type { JourneyElement } from './orderElements';

const GAP = 25;

/** One element of a journey with its number, joined to the one before it. */
export const JourneyElementItem = memo(function JourneyElementItem(props: {
  module: JourneyElement;
  isFirst: boolean;
}) {
  const { element, orderNo } = props.module;
  const { BLACK, PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <>
      {!props.isFirst && (
        <View style={styles.line}>
          <Svg width={2} height={GAP}>
            <Line x1={1} x2={1} y1={0} y2={GAP} stroke={PRIMARYCOLOR} strokeWidth={2} strokeDasharray="3 3" />
          </Svg>
        </View>
      )}
      <View style={styles.row}>
        <AppText type={TextType.SNORMAL} style={styles.number}>
          {orderNo}
        </AppText>
        <View
          style={[
            styles.card,
            { backgroundColor: Module.getModuleBackgroundColorByType(element.moduleType) },
          ]}
        >
          <View style={styles.inner}>
            <View style={styles.pictureBox}>
              <PictureOrPlaceholder
                url={element.imageUrl ?? element.image_url}
                resizeMode="cover"
                style={styles.picture}
                containerStyle={styles.picture}
              />
            </View>
            <View style={styles.texts}>
              <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.name}>
                {element.name || element.title}
              </AppText>
              {element.skillName ? (
                <AppTag
                  text={element.skillName}
                  textType={TextType.SNORMAL}
                  textStyle={{ color: BLACK }}
                  ctrStyle={styles.skill}
                />
              ) : null}
            </View>
          </View>
        </View>
      </View>
    </>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  line: { alignItems: 'center', height: GAP },
  row: { flexDirection: 'row', justifyContent: 'center' },
  number: { width: 24, paddingTop: 4, color: Theme.TEXTCOLOR },
  card: { ...raisedCard, flex: 1, minHeight: 90, marginEnd: 24, paddingStart: 5, overflow: 'hidden' },
  inner: { flex: 1, flexDirection: 'row', backgroundColor: Theme.WHITE },
  pictureBox: { width: '33%' },
  picture: { width: '100%', height: '100%' },
  texts: { flex: 1, justifyContent: 'center', gap: 8, padding: 10 },
  name: { color: Theme.TEXTCOLOR },
  skill: { maxWidth: '100%', paddingVertical: 2, backgroundColor: Theme.GREY2 },
});

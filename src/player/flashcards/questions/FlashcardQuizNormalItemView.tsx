import { View } from 'react-native';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import {
  FlashcardQuizOptionItemRenderer,
  type FlashcardQuizOptionsProps,
} from './FlashcardQuizOptionItemRenderer';
import { FlashcardQuizQuestionItemRenderer } from './FlashcardQuizQuestionItemRenderer';

interface FlashcardQuizNormalItemViewProps extends Omit<FlashcardQuizOptionsProps, 'optionItems'> {
  groupedItemsInAPage: { question: FlashcardPageItem[]; options: Map<string, FlashcardPageItem[]> };
}

/** A question with options to choose from. */
export function FlashcardQuizNormalItemView({
  groupedItemsInAPage: { question, options },
  ...props
}: FlashcardQuizNormalItemViewProps) {
  return (
    <View>
      <FlashcardQuizQuestionItemRenderer
        questionItems={question}
        onLoadStart={props.onLoadStart}
        onLoad={props.onLoad}
      />
      <FlashcardQuizOptionItemRenderer {...props} optionItems={options} />
    </View>
  );
}

import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text, TextInput } from 'react-native';
import { expect, it } from 'vitest';
import { List } from './List';

it('leaves a search field its focus when the list scrolls by itself', () => {
  render(
    <>
      <TextInput testID="search" />
      <List
        items={['one', 'two']}
        keyExtractor={(item) => item}
        renderItem={({ item }) => <Text>{item}</Text>}
        keyboardDismissMode="on-drag"
        testID="list"
      />
    </>,
  );
  const field = screen.getByTestId('search');
  act(() => field.focus());
  fireEvent.scroll(screen.getByTestId('list'));
  expect(document.activeElement).toBe(field);
});

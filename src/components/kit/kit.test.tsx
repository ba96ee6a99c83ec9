/*
 * Checks two parts of the kit as they are drawn: which line the picker's footer chooses, and how a
 * link gets its colour and answers a press.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import { withStore } from '../testing/withStore';
import { Link } from '../text/Link';
import { ImagePickerFooter } from '.';

/**
 * Each function answers in a form of its own, so the text on screen tells which one was called.
 */
const strings = {
  noPhotos: () => 'none',
  countPhotos: (photos: number) => `${photos} photos`,
  countVideos: (videos: number) => `${videos} videos`,
  count: (photos: number, videos: number) => `${photos} and ${videos}`,
};

// The last two rows fix the order: an error wins over a count, and loading wins over both, where
// the spinner leaves no text.
test.each([
  [{}, 'none'],
  [{ photosCount: 2 }, '2 photos'],
  [{ photosCount: 0, videosCount: 3 }, '3 videos'],
  [{ photosCount: 2, videosCount: 3 }, '2 and 3'],
  [{ photosCount: 2, error: 'No access' }, 'No access'],
  [{ photosCount: 2, error: 'No access', loading: true }, ''],
])('the footer of the picker for %o', (props, text) => {
  const { container } = render(withStore(<ImagePickerFooter strings={strings} {...props} />).element);
  expect(container.textContent).toBe(text);
});

test.each([
  [undefined, 'rgb(0, 135, 189)'],
  ['cappuccino', 'rgb(163, 143, 120)'],
  ['#010203', 'rgb(1, 2, 3)'],
])('a link takes its colour from %s, and acts even where its address cannot be opened', (themeColor, color) => {
  // The spy stays in place from one row to the next, so its calls are cleared first. The refusal
  // stands for a phone that won't even say whether it can open the address.
  const ask = vi.spyOn(Linking, 'canOpenURL').mockClear().mockRejectedValue(new Error('Not allowed'));
  const onPress = vi.fn();
  render(<Link text="Help" url="https://example.com" themeColor={themeColor} onPress={onPress} />);
  expect(getComputedStyle(screen.getByText('Help')).color).toBe(color);

  fireEvent.click(screen.getByRole('link'));
  expect(ask).toHaveBeenCalledWith('https://example.com');
  expect(onPress).toHaveBeenCalledOnce();
});

/*
 * Drives the creation of a pattern through the rendered screens, and checks the draft in the
 * store, the reported messages and the records of the test company. The cases run from a plain
 * creation with one failed try, through joining a pattern by its name, to going back and forth
 * between the steps and exchanging pictures. Much of it guards one rule: each colourway keeps its
 * identity, so that no step doubles it or brings back an older state.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import factoryPatternFormDraft from '@/Store/Drafts/factoryPatternFormDraft';
import { currentRoute, goBack } from '@/Store/navigation';
import store from '@/Store/store';

/**
 * Typed by the mock file and not by the real module, since choose exists on the mock alone.
 */
const photos: typeof import('../../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

/**
 * The async act lets the updates that follow a step back settle before the test goes on.
 */
const back = () => act(async () => goBack());
/**
 * Asks the store at each call, so an expectation sees the draft as it is at that moment.
 */
const draft = () => store.getState().factoryPatternFormDraft;
const colours = () => Object.values<{ color?: string }>(draft().products).map(({ color }) => color);
const sent = (operation: string) => hooks.asked(operation).input;

test('a pattern is made with its colourways, and the first one goes to the caller', async () => {
  // A leftover of an earlier pattern: opening the flow has to clear it, which the empty list below
  // proves.
  store.dispatch(factoryPatternFormDraft.factoryPatternFormSaveProduct({ id: 'old', color: '旧' }));
  const createCallBack = jest.fn();
  await openScreen('CreatePattern', { createCallBack });
  expect(colours()).toEqual([]);
  // Names are generated by default, so the name field stays hidden.
  expect(screen.queryByText('花型名称')).toBeNull();
  await type('机器号', '12');
  await type('存储路径', 'D:/花型/春');
  await tap('下一步');

  // An empty form is refused while there is no colourway yet. Once there is one, an empty form
  // simply leads on to the preview.
  await tap('提交');
  expect(reports).toEqual(['error 请填写花色']);
  await type('花色', '藏青底白花');
  await type('套色', '6');
  await tap(' 继续添加颜色规格 ');
  await secondThought();
  await type('花色', '米白底蓝花');
  await tap('提交');
  await tap('编辑颜色藏青底白花');
  await type('花色', '藏青底金花');
  // Only the opened colourway is replaced.
  await tap(' 继续添加颜色规格 ');
  // The form has been emptied along with its id, so the next colour is added and does not
  // overwrite the one just edited.
  await secondThought();
  await type('花色', '酒红底白花');
  await tap('保存');
  await screen.findByText('花型预览');
  expect(colours()).toEqual(['藏青底金花', '米白底蓝花', '酒红底白花']);
  await tap('删除颜色酒红底白花');
  await tap('确认');

  // Lets the next creation fail once. The draft has to survive that, so that a second tap can send
  // the same two colourways.
  hooks.next({ message: '存储路径不存在' }, 'createPattern');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('error 存储路径不存在'));
  expect(colours()).toHaveLength(2);
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建花型成功'));
  // The machine number was typed as text and goes out as a number.
  expect(sent('createPattern')).toMatchObject({ storeMachineId: 12, storeDetail: 'D:/花型/春', tags: [] });
  expect(sent('createPattern')).not.toHaveProperty('name');
  const [first] = company.all('FactoryPattern');
  expect(first).toMatchObject({ color: '藏青底金花', colorsCount: 6 });
  expect(createCallBack).toHaveBeenCalledWith({
    factoryPatternIds: [
      expect.objectContaining({ value: first!.id, label: `${first!.variantCode} 藏青底金花` }),
    ],
  });
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('colourways join the pattern of exactly that name, and a name alone is not made twice', async () => {
  // A longer name that contains the typed one, and created first: the lookup must not settle for
  // it.
  company.create('Pattern', { name: '春晓二号' });
  const { id } = company.create('Pattern', { name: '春晓' });
  await openScreen('CreatePattern');
  await tap('手动输入');
  await type('花型名称', '春晓');
  await tap('下一步');
  await type('花色', '粉');
  await tap('提交');
  // Without its only colour the draft has nothing to add to the existing pattern, so the next try
  // has to end in an error.
  await tap('删除颜色粉');
  await tap('确认');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 花型“春晓”已存在，请为它添加颜色']));
  await tap('继续添加颜色');
  await type('花色', '绿');
  await tap('保存');
  await tap('完成');
  await screen.findByText('花型“春晓”已存在');
  // Declining sends nothing and keeps the draft, so the next tap can ask the same question again.
  await tap('取消');
  expect(company.all('FactoryPattern')).toEqual([]);
  await tap('完成');
  await tap('添加');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建花型成功'));
  // Still the two patterns from the beginning, so no third one was made.
  expect(company.all('Pattern')).toHaveLength(2);
  expect(company.all('FactoryPattern')).toMatchObject([{ patternId: id, color: '绿' }]);
});

test('what the preview changed is not undone by going back to the first step', async () => {
  await openScreen('CreatePattern');
  await type('备注', '春款');
  await tap('下一步');
  await type('花色', '粉');
  await tap('提交');
  await tap('修改基础信息');
  await type('备注', '夏款');
  await tap('保存');
  await screen.findByText('花型预览');
  // Leads to the colourway step, whose form still holds 粉. Submitting it again must save under the
  // same id, or the list below would have two.
  await back();
  await secondThought();
  await tap('提交');
  await screen.findByText('花型预览');
  expect(colours()).toEqual(['粉']);
  // Past the colourway step to the first one, which must show the note from the preview and not
  // the one it was left with.
  await back();
  await back();
  await screen.findByDisplayValue('夏款');
});

test('a look at the first step costs neither a typed colour nor what the preview changed', async () => {
  await openScreen('CreatePattern');
  await tap('下一步');
  await type('花色', '粉');
  await back();
  await secondThought();
  await tap('下一步');
  await screen.findByDisplayValue('粉');
  await tap('提交');
  await tap('编辑颜色粉');
  await type('花色', '浅粉');
  await tap('保存');
  await screen.findByText('花型预览');
  // The step below the preview has to show the new name, or the next submit would write the old
  // one back.
  await back();
  await screen.findByDisplayValue('浅粉');
  await secondThought();
  await tap('提交');
  await screen.findByText('花型预览');
  expect(colours()).toEqual(['浅粉']);
});

test('each picture makes one colourway, which keeps its name when others come and go', async () => {
  const addPictures = async (...names: string[]) => {
    photos.choose(...names);
    await tap('添加图片');
    await tap('从照片图库中选择...');
    // Waits for a second picture, so it fits where the form ends up with two: two at once, or one
    // beside one that stayed.
    await screen.findByLabelText('删除图片 2');
  };
  await openScreen('CreatePattern');
  await addPictures('a', 'b');
  await tap('下一步');
  await tap('编辑颜色2');
  await type('花色', '酒红');
  await tap('保存');
  await screen.findByText('花型预览');
  const replaceFirst = async (name: string) => {
    await back();
    await secondThought();
    await tap('删除图片 1');
    await tap('确定');
    await addPictures(name);
    await tap('下一步');
    await screen.findByText('花型预览');
  };
  // The form now holds b and c. Colourway 1 went with a, 酒红 stayed with b, and c in second place
  // takes 2, free since the renaming.
  await replaceFirst('c');
  expect(colours()).toEqual(['酒红', '2']);
  // Its place would be the second once more.
  await replaceFirst('d');
  // This time b has gone and taken 酒红 along. The 2 belongs to c, so d moves on to 3.
  expect(colours()).toEqual(['2', '3']);

  // The first step back leaves the preview, the second would leave the flow. As there are
  // colourways to lose, it asks first.
  await back();
  await back();
  await screen.findByText('确认放弃创建花型吗？');
  await tap('取消');
  expect(currentRoute()?.name).toBe('index');
  await back();
  await tap('确定');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

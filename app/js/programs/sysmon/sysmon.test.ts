/*
 * Checks the rules of the monitor's data without opening its window: how the scale grows, how long
 * the history gets and what removing a sensor does. The last check also builds a second monitor to
 * see that the choices were stored.
 */
import { expect, test, vi } from 'vitest';
import { AppSysMon } from './sysmon.ts';

test('the scale follows the highest peak and never shrinks', () => {
  const monitor = new AppSysMon();
  monitor.initSeries();
  const measure = vi.spyOn(monitor, 'computeLiveMetric');
  const scale = () => monitor.series.kernel_cpu?.scaleMax;
  // An empty series replaces the one filled with chance values, whose peak would blur the expected
  // scale.
  monitor.series.kernel_cpu = { values: [], peak: 0, scaleMax: 100 };
  const after = (value: number) => {
    measure.mockReturnValue(value);
    monitor.sampleAllSensors();
    return scale();
  };
  // A peak of 50 needs 58, less than the base of 100; 100 needs 115 and 200 needs 230. The 10
  // leaves the peak alone.
  expect([after(50), after(100), after(200), after(10)]).toEqual([100, 115, 230, 230]);
  // With the four above this makes 74 samples, of which 60 may stay.
  for (let sample = 0; sample < 70; sample++) monitor.sampleAllSensors();
  expect(monitor.series.kernel_cpu?.values).toHaveLength(monitor.historyLength);
});

test('the last item stays; the one before a removed one is chosen', () => {
  const monitor = new AppSysMon();
  monitor.activeSensorIds = ['kernel_cpu', 'mem_free', 'fs_read'];
  const remove = (id: string) => {
    monitor.selectedSensorId = id;
    return [monitor.removeSelectedSensor(), monitor.selectedSensorId];
  };
  expect(remove('fs_read')).toEqual([true, 'mem_free']);
  // Nothing stands before the first item, so its successor is chosen.
  expect(remove('kernel_cpu')).toEqual([true, 'mem_free']);
  expect(remove('mem_free')).toEqual([false, 'mem_free']);
  monitor.setChartMode('bar');
  const { activeSensorIds, chartMode } = new AppSysMon();
  expect([activeSensorIds, chartMode]).toEqual([['mem_free'], 'bar']);
});
